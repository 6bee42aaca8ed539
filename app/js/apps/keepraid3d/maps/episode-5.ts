import type { EpisodeMap } from '../rules/level.ts';

/** The river gate and its warehouses, on the trail of the quartermistress. */
export const episode5: EpisodeMap = [
  {
    name: ['Причал', 'The Wharf'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAKKKKKAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAKqjsKAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAKg..KAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAK...KAAAAAAAAA
AAAAAAAEAAAAEAAAAKKKKNKKKKNKKKKKKKKMKKKKMMKKKΩΩΩΩΩΩΩΩ
AAAA...x........AK...........fKKqj.........cKΩ......Ω
AAAA............AK............KK............KΩ......Ω
AAAE.............+.....k......+...t..t..t...<...'...!
AAAA............AK............KK............KΩ......Ω
AAAA..x........cAK...........cKK............KΩ......Ω
AAAAAAEAAA+AAEAAAKKKKNKKKKNKKKKKKKMKKK+KKMKKKΩΩΩΩΩΩΩΩ
AAAEEEBEEE.EEEBEEEBEEEBEEEBEEEBEEEBEEE.EEBEEEBEEEBEEE
AAAE....................................~...........E
AAAB................................................B
AAAE...........~...................~................E
AAAE.~.......~......~....................~.........cE
AAAEEEEBEEEE....EEBEEEEBEE....EEBEEEEBEE....EEEBEEEEE
AAAKKKBKKKKE....EPPPQPPPPE....EKKKBKKKKE....EPPPQPPPP
AAAKc.....KE....BPq.....PE...~BKsb....KE...~EP.....cP
AAAK......KB....EP......PB....EK......KB...~BP......P
AAAB......BE....EQ......QE....EB......BE....EQ......Q
AAAK......KE....EP......PE....EK......KE....EP......P
AAAK......KE....BP......PE....BK......KE....EPx....xP
AAAK......KE....EP.....xPE....EK......KE....EP......P
AAABb.....+.....EQ......+.....EBb.....+......+......Q
AAAK.....bKE....EP......PE....EK......KE....EP......P
AAAK......KE....BP......PE....BK......KE....EP.....xP
AAAK......BB....EP......QB....EK......BB....BQ......P
AAAB......KE....EQ......PE....EB.....bKE....EP......Q
AAAK.....jKE....EP......PE....EK......KE....EP......P
AAAK..b.jjKE....EPf...xxPE....EK......KE....EP......P
AAAKKBK.KKKB....BPPQP.PPPB....BKKBK.KKKB....BPPQP.PPP
AAAΦΦKΦ+ΦΦΦE....EΦΦPΦ+ΦΦΦE....EΦΦKΦ+ΦΦΦE....EΦΦPΦ+ΦΦΦ
AAAΦcxx...ΦE....EΦ......ΦE....EΦxx....ΦE....EΦw.....Φ
AAAΦ..x...ΦE....EΦ......ΦE...~EΦx.....ΦE....EΦc.....Φ
ΦΦΦK......KB....BP......PB....BK......KB....BPw.....P
ΦqqΦ......ΦE....EΦ..bb..ΦE~...EΦ......ΦE....EΦ......Φ
Φ..K.....hΦE....EΦc.bb.mΦE....EΦf....1ΦEs...EΦh.wq..Φ
Φf.ΦΦΦKΦΦΦΦEEBEEEΦΦΦPΦPΦΦEEBEEEΦΦΦKΦΦΦΦEEBEEEΦΦΦPΦΦΦΦ
ΦΦΦΦAAAAAAAAAAAAAAAAΦs.gΦAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAΦj.qΦAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAΦΦΦΦΦAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '9,5 s',
    push: '3,37 41,4 22,38',
    actors: {
      officer: '28,6w 33,6n 51,20w 37,37w',
      guard:
        '22,5w 43,5w 38,6e2 42,27np 41,36np 51,15w 40,20s 38,14wp2 4,28e 6,18w2 20,18s 23,29na 34,18sa 51,27w2 4,33ea 9,36n 23,37na2 32,35ea 51,37n2',
      ss: '32,9n2 29,22w2 47,36n',
      dog: '27,37n 44,13w 26,30n2 18,28e2 32,29n 18,36n',
    },
    music: 'march',
    par: 120,
    ceiling: '#2c3848',
    ground: '#70746c',
  },
  {
    name: ['Пакгаузы', 'The Warehouses'],
    rows: `
ΦΦΦΦΦPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
ΦqjcΦPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
Φj..ΦPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
Φ...ΦPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
ΦΦKΦKΦΦΦΦKΦΦΦΦPPRPPPΦΦΦΦKΦΦΦΦKΦΦΦΦKKKNKKK
Φ......c.....ΦP....PΦc..........cΦK1jj.cK
Φ.ΦΦ..ΦΦ..Φ..ΦP....PΦ............ΦK.....K
KfΦΦ..ΦΦ..Φ..KP....PK..Φ..Φ..Φ...KN.....N
Φ............ΦR....RΦ..Φ..Φ..Φ...ΦK.....K
Φ.........b..ΦP....PΦ..Φ*.Φ..Φ...ΦK..k..K
Φ.ΦΦ..Φ...Φ..ΦP....PΦ..Φ..Φ..Φ...ΦK.....K
K.....Φ..bΦ..KP....PK..Φ..Φ..Φ...KN.....N
Φ..........b.ΦR....RΦ............ΦK.....K
Φ....b...b...ΦP....PΦ............ΦK.....K
ΦΦΦKΦΦΦ+ΦΦKΦΦΦP....PΦΦKΦ+ΦΦΦKΦΦΦΦΦKKK+KKK
PPPRPPP.PPPRPPP....PPRPP.PPPRPPPPRPPP.PPP
P......................................sP
R....*.....*.....*.....*.....*.....*....R
P.......................................P
P.......................................P
PPPPRPPPP.PPRPP....PPPRPPPP.PPRPPPRPP.PPP
ΦΦΦΦKΦΦΦΦ+ΦKΦΦP....PΦΦΦWΦΦΦ+ΦΦWΦΦΦWWW+WWW
ΦchΦ.........ΦP....PΦ...Φ...Φ....ΦW...wgW
Φ..Φ.........ΦR....RΦ...Φ...Φ....ΦWw....W
K..Φ..Φ..Φ...KP....PW...Φ...Φ....WX.....X
Φ..Φ..Φ..Φ...ΦP....PΦ...x.x......ΦW.....W
Φ..Φ..Φ..Φ...ΦP....PΦ............ΦW.....W
Φ..Φ..Φ..Φ...ΦR....RΦ............ΦW.....W
K..Φ..Φ..Φ...KP....PW...Φ...Φ....WX.....X
Φj....Φ......ΦP....PΦ..xΦx..Φ...xΦW.....W
Φjj..........ΦP....PΦ..cΦ...Φ...fΦW..cwmW
ΦΦΦKΦΦΦ.ΦΦKΦΦΦPPP.PPΦΦΦWΦΦΦ.ΦΦWΦΦΦWWWXWWW
KKKLKKK+KKLKKKPPP+PPAAABAAA+AABAAAΩΩΩΩΩΩΩ
Kf...........KPb..bPA............AΩ.....Ω
K............KP....PA............AΩ.....Ω
L..t*.t.*t....+....QB...'...'....<...'..!
K............KP...fPAj...........AΩ.....Ω
Kf...........KP..cbPAj..x.....xxcAΩ.....Ω
KKKKLKKKKLKKKKPPQPPPAAAABAAAABAAAAΩΩΩΩΩΩΩ
PPPPPPPPPPPPPP...PPPPPPPPA..jAPPPPPPPPPPP
PPPPPPPPPPPPPPg.cPPPPPPPPAh.gAPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPAAAAAPPPPPPPPPPP`,
    start: '16,37 n',
    push: '15,38 2,4 27,38',
    actors: {
      guard:
        '4,17ep 36,17wp 15,5s 15,11s2 19,17ep2 11,5s 11,11wa 1,7s 6,5sa 5,10sa2 32,8wa 29,5w 27,11e 22,10sa2 2,22ea 12,28s 8,25na2 32,22s 23,30na 21,26s2 35,10s2 2,33e 12,37na2 23,37n 21,35n2',
      ss: '29,16s 10,16s2 32,13w2 32,30n 23,22e2 35,28n 39,29n2 31,36w',
      officer: '2,13n2 22,5e 38,5s 7,35e',
      dog: '2,28e 1,25s2',
    },
    music: 'steel',
    par: 120,
    ceiling: '#443c30',
    ground: '#8c7c60',
  },
  {
    name: ['Контора', 'The Counting House'],
    rows: `
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
Kc.hKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
Kq..KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KKLLKKKKKKNKKKOKKKKNKKKKKKOKKKOKKKKOKKKOOOKOOO
Ke...eKK..............KK..............KO.....O
K.....KK..............KK..............KO.....O
L.....+...............+...............+......O
K.....KK..k...k...k...KK..............KO..'..K
Kec..eKK..........f...KK..............KO.....O
KKKLKKKO..*...KOKKOOOKKO..*...KKOKK..KKK.....O
KKKMKKKK......KOOO...OOK......KΨΨAΨ..ΨΨO.....O
K.....KK..k...KO......OK......KΨ......ΨO..'..O
K.....KK......NO......OKk.....OΨ......ΨO.....K
K......+......KOh.....OO......KA......AK.....O
Me.'..KK......KOg.....OK......KΨ..*...ΨO....jO
K.....KK.....cKOgqq..mOK...kckKΨ......ΨOf..jjO
K.....MKKKNKKKKOOOO+OOOKKKOKKKKΨ......ΨOOO+OOO
K.....KKKKKΨKKKΨKKK.KKΨKKKKΨKKKA......AAAA.AAA
K.....KK.....................cKΨ..*...ΨA...a.A
M..'..KK..u...u...u...u...u...KΨ......ΨA.....A
K.....+........................+......+......A
K.....KK......................KΨ......ΨA.....D
Kc..seKK.....................fKΨ.....cΨA.....A
KKK.KKKKKΨKK.KΨK*....*KKΨKK.KKKΨΨΨAΨΨΨΨD.....A
OOO+OOOKOOOO+OOK......KOOKO+OOKOOOOKOOOA.....A
O.............OK......KO..O.....O.....OA.....A
O.............OΨ......ΨO..O.....O.....OA.....D
O..O..O..O....KK......KK..O..O..O..O..OD.....A
K..O..O..O....OK..u...KO..O..O..O..O..KA.....A
O..O.....c....OK......KO...........O..OAca.ahA
O..O..OOKOO+OOOKKKΨKKKKOOKO.OKOOO..O..OAAA<AAA
O..O..OWWXW.WWWKKKKNKKKNKKK+KKKOO..O..OΩΩΩ.ΩΩΩ
O..O..OW..x..xWK1.............KOO..O..OΩ.....Ω
K..O..KW......WK..............KKO..O..KΩ.....Ω
O..O..OX......+.......k.......NOO..O..OΩ..'..Ω
O.....OWq.....WK..............KOf..O..OΩ.....Ω
O.....OWqj....WKc.............KO...c..OΩ.....Ω
OOOKOOOWWWXWWWWKKKNKKKNKKKKNKKKOOOKOOKOΩΩΩ!ΩΩΩ
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKOj.cOKKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKOq.jOKKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKOOOOOKKKKKK`,
    start: '1,6 e',
    push: '19,9 2,3 37,37',
    actors: {
      officer: '21,5w 26,14e 44,10s2 21,19w 44,29n2 8,29n 37,31w3 16,33e 22,35s2',
      guard:
        '13,15n 14,8e 8,7na2 36,5w 42,13sp 44,4wa 2,22n 1,16s2 36,21np 32,22n2 20,26n 16,29na2 1,36na 2,29na 5,34na2 32,35na 25,25ea2 12,36w',
      ss: '30,8w2 2,11e2 32,17n 28,18s 26,22w2 40,27e 37,25w 8,32e2',
    },
    music: 'sneak',
    par: 120,
    ceiling: '#403428',
    ground: '#8c7c60',
  },
  {
    name: ['Прачечная', 'The Laundry'],
    rows: `
ZZZZZZZΓZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZΓZZZZZZZZ
ZZZZ.......ZZ....................sZZ......cZZZZZ
ZZZZ.......ZZ.....................ZZq......ZZZZZ
ZZZΓ.~...~.ΓZ............~........ZΓZZZZZ..ΓZZZZ
ZZZZZZ..~ZZZZ..........'..........ZZ2......ZZZZZ
ZZZZ.......ZZ.~.........~.........ZZ.......ZZZZZ
ZZZZ.......ZZ.....................ZZ..ZZZZ.ZZZZZ
ZZZΓ.......+.....ZZZZZZZZZZZZZ~....+.....~.ΓZZZZ
ZZZZZZ...ZZZZ..~.ZZZZYZZZYZZZZ~...ZZ.......ZZZZZ
ZZZZ.......ZZ.~..ZZf~......cZZ....ZZZZZZZ..ZZZZZ
ZZZZ...~...ΓZ....ZZ.....~...ZZ....ZΓ.......ZZZZZ
ZZZΓ.......ZZ....ZZ..v...v..YZ....ZZ.......ΓZZZZ
ZZZZZZ...ZZZZ....ZYg~.......ZZ....ZZ~......ZZZZZ
ZZZZc.....fZZ....ZZ.........ZZ....ZZ~.....~ZZZZZ
ZZZZZZZΓZZZZZ....ZZ.........ZZ....ZZZΓZ+ZΓZZZZZZ
ZZZPPPPYPPPPZ....ZZ..v...v..YZ....ZZZZZ.ZZZZZZZZ
ZZZPc...jvjPZ..~.+..........ZZ....ZZjj....cZZZZZ
ZZZP......jYZ....ZZ.........ZZ.....+j......Z..cZ
ZZZP.......PZ....ZZ.........ZZ....ZZ.......Z...Z
ZZZY.......+.....ZY..v..~v..ZZ....ZZ.......Zq.hZ
PPPP.......PZ....ZZ.........YZ....ZZ...'...ZZZZZ
Pc.P.......YZ....ZZ.........ZZ....ZZ.......ZZZZZ
P..P..hv..vPZ....ZZ.........ZZ....ZZ.......ZZZZZ
Pg.PPPPYPPPPZZZZZZZZYZZ.ZYZZZZZZZZZZ.......ZZZZZ
PPPYYYYWYYYYZZZYZZZZYZZ+ZZYZZZZYZZZZ.......ZZZZZ
ZZZY......dYZs....................ZZ...'...ZZZZZ
ZZZY.......+.....................~ZZ......bZZZZZ
ZZZY.......YZq.'....'....'....'..~.+......bZZZZZ
ZZZWd..'...YYj.......~............ZZ.......ZZZZZ
ZZZYd......WZc....~.........~.....ZZ..b....ZZZZZ
ZZZY.......YZZZYZZZZYZZ.ZZZYZZZZ.ZZZZZZ.ZZZZZZZZ
ZZZY.......YΩΩΩΩΩΩKKMKK+KMKKKZZZ+ZZKKLK+KLKKZZZZ
ZZZY.......YΩ....ΩKc........KZ....ZK.y.....KZZZZ
ZZZW...'...YΩ....ΩK.........KZ....ZK.......KZZZZ
ZZZY.......W!.'...>....t.....+....+........LZZZZ
ZZZYf......YΩ....ΩK.........KZ....ZK.......KZZZZ
ZZZYc......YΩ....ΩKqj.......KZ.cbbZK..yKh.cKZZZZ
ZZZYYYYWYYYYΩΩΩΩΩΩKKKMKKKMKMKZZΓZZZKKKKLKKKKZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZK...KZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZK..fKZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZK.qqKZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZKKKKKZZZZZZZZZZZZZZZZZZ`,
    start: '33,34 w',
    push: '3,22 27,37 43,18',
    actors: {
      guard:
        '31,17np 31,9sp 33,3w 13,2n2 4,13na 5,1e 10,13na 42,1sa 36,1sa2 27,12s 19,9e 19,22ea 4,17n 42,19s 42,24s2 4,25ea 15,26s 21,26wp 42,33s 40,36wa2',
      dog: '31,22w 10,2n2',
      ss: '27,3s2 38,5n 27,18s 22,12n2 37,16s 27,26w2 25,36w2',
      officer: '19,15s2 19,33e',
      mutant: '6,16e 5,22e2 6,36n 4,31e2',
    },
    music: 'clinic',
    par: 105,
    ceiling: '#64747c',
    ground: '#98a4a4',
  },
  {
    name: ['Сторожевая башня', 'The Watchtower'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj.hAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj.cAAAAAAA
AAAAAACAAAAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAA
AAAAA|..|AA.........................................A
AAAAC...cAA.........................................A
AAAAAc...+..........................................A
AAAAA|..|AA.........................................F
AAAAAAA+AAAAAFAAAFAAAFAAAFAA+AAFAAAFAAAAFAA.AFAA....A
AAAAAAA.AAKKKMKKKKAAADAAADAA.AADAAADAAAKKMK+KKKA....A
AAAAA....AK.....cKA......a............AKw.....KF....A
AAAAA....AK......KA...................AK......KA....F
AAAAA....+...t...+....*.....*.....*...DM......MA....A
AAAAF....AK......KA...................AK.....mKA....A
AAAAA....AK.....hKAa..........a..ca...AKwc...wKF....A
AAAAA.*..FKKKMKKKKAAAADAAADAAADAAADAAAAKKKMKKKKA....F
AAAAA....AAAADAAAAWWWWXWWWXWWWXWWWXWWWWAAADAAAAA....A
AAAAF....AA.jqa..AW..................hWA......AA....A
AAAAA....AA......AW...................WA......AA....A
AAAAA....FD......DX...................WA......DF....F
AAAAA....AA..*...AW..................cXD..*...AA....A
Acq.F....AA.....fAW....WWWXWWWXWWW....WA......AA....A
A...A.*..AA.....aAW....WΩΩΩΩΩΩΩΩΩW....WA.....wAA....A
Ah..A....FD......DX....XΩ.......ΩW....WA......DF....A
AAAAA....AA......AW....WΩ.......ΩX....XD......AA....F
AAAAF....AA......AW....WΩ.......ΩW....WA......AA....A
AAAAA.....+..*...<.....>....'...!W....WAw.*....+....A
AAAAA....AA......AW....WΩ.......ΩW....WA......AA....A
AAAAA....AAa.....AW....WΩ.......ΩX....XD......AA....F
AAAAF.*..FD......DX....XΩ.......ΩW....WA......DF....A
AAAAA....AA......AW....WΩΩΩΩΩΩΩΩΩW....WA......AA....A
AAAAA....AA......AW....WWWXWWWXWWW....WA......AA....A
AAAAA....AA..*...AW...................XD..*...AA....F
AAAAF....FD......DX...................WA......DF....A
AAAAA....AA......AW...................WA.....wAA....A
AAAAA....AA......AW..................2WAjj...cAAqj.cA
AAAAA.*..AAAADAAAAWWWWXWWWXWWWXWWWXWWWWAAADAAAAAAA+AA
AAAAF....FKKKLKKKKAAAADAAADAAADAAADAAAAKKKNKKKKAAA.AA
AAAAA....AK..yyc1KAc..aa.............fAKc....fKAsq..A
AAAAA....AK......KAa.................aAK......KA.j..A
AAAAA....+.......LD...*.....*.....*...DN..k...NA....A
AAAAF....AK......KA...................AK......KF....F
AAAAA....AK......KA...................AK......KA....A
AAAAA.*..FKKKLKKKKAAADAAADAA.AADAAADAAAKKNK.KKKA....A
AAAAA....AAAAFAAAFAAAFAAAFAA+AAFAAAFAAAAFAA+AFAA....A
AAAAF....AA.........................................F
AAAAA....AA.........................................A
AAAAA....+..........................................A
AAAAAf..cAA........................................cA
AAAAAAFAAAAAAFAAAFAAAFAAAFAAAFAAAFAFAFAAAFAAAFAAAFAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA...AAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj..AAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAjjjAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '5,5 e',
    push: '44,3 35,49 4,22',
    actors: {
      guard:
        '6,42np 5,34n 5,27n2 7,38np2 50,27np 50,20w 49,5sp2 49,42sp 42,48w 16,10w2 11,38sa 16,42wa2 41,14na 36,12wp 20,10e2 15,18sp 40,32n 41,25sp2 35,38s 25,39ep2 31,18wp',
      ss: '7,48n 51,13w2 49,48w 45,38s2 45,13n2 21,14e 16,28w2 41,19s 36,23s 34,33n 37,28n2',
      officer: '51,35w 32,45w2 14,12w 41,38w 14,34e 20,39e 37,17w3',
    },
    music: 'steel',
    par: 150,
    ceiling: '#40485c',
    ground: '#7c7c80',
  },
  {
    name: ['Большая псарня', 'The Great Kennels'],
    rows: `
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PPsgqPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PP..jPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PP...PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPIPPPPPPPPPPPPPPIPPPPPPPPPPPPPIPPPKKKMKKKKPPPPPP
P.....fPP.cb..PP.;..sPPf...cPPc.;jqPK1h....KPPPPPP
P......PP.....PP.....PP.....PP.....PK......KPPPPPP
I......IP.....PI.....IP..t..PI....;IM..k...MPPPPPP
P......PP.....PP.....PP.....PP.....PK......KPPPPPP
P..;..;PP....bPP...;.PP.....PP.....PK......KPPPPPP
PPIP+PPPPPP+PPPPPP+PPPPPP+PPPPPP+PPPKKMK+KKKPPPPPP
PPQP.PPPPPP.PPQPPP.PPPPPP.PPQPPP.PPPPPPP.PPPPPPPPP
P.........................................sPPPPPPP
P.....*.....*.....*.....*.....*.....*......QPPPPPP
P..........................................PPPPPPP
P.........................................sPPPPPPP
PPPP.PPQPPPPPPPQPP.PPPPPPQPPPPPP.PPPQPPP.PPPPPPPPP
PPIP+PPPPPPPPPPPPP+PPPPPPPPPPPPP+PPPPPPP+PPPPPPPPP
P.,....PPc..xxPP...qqPPh....PP....;PP;....cPP....P
P......PP.....PP;...;PPb....PP.....PP.....;P.....P
I......IP.....PI.....IP.....PI.....IP......Q.....?
P......PP.....PP.....PP....bPP.....PP......P....hP
Pc...,.PP.....PP...;.PP.....PP...;cPP......PP..qgP
PPPIPPPPPPP+PPPPPP+PPPPPP+PPPPPPIPPPPPPP+PPPPPPPPP
PPPQPPPPQPP.PPQPPP.PPQPPP.PPQPPPQPPPPQPP.PPPPPPPPP
P.........................................cPPPPPPP
Q.....*.....*.....*.....*.....*.....*......QPPPPPP
P..........................................PPPPPPP
P..........................................PPPPPPP
PPQP.PPQPPP.PPQPPP.PPQPPP.PPQPPP.PPPQPPP.PPPPPPPPP
PPIP+PPPPPP+PPPPPP+PPPPPP+PPPPPP+PPPAADA+AAAPPPPPP
P......PPjj..cPP.....PP.;...PP....cPAa....aAPPPPPP
P......PPj....PP.....PP.....PP.....PA......APPPPPP
I......IP..'..PP..'..PI.....IP..'..PD......DPPPPPP
P......PP.....PP.....PP.....PP.....PA.....cAPPPPPP
Pf;...;PP.....PP.....PP;c..sPP.....PAa....aAPPPPPP
PPPIPPPPPPP.PPPPPP.PPPPPPIPPPPPP.PPPAADA<AAAPPPPPP
KKKLKKKKLKK+KKKPPP+PPPPPPQPPPQPP+PPPΩΩΩΩ.ΩΩΩPPPPPP
K..yKfy.Kcy.K.KPb...bPP.......f...cPΩ......ΩPPPPPP
K.............KP.....PP...v...v....PΩ......ΩPPPPPP
L.............+.......+.."..".."...QΩ..'...ΩPPPPPP
K.............KP....cPP...v...v....PΩ......ΩPPPPPP
K.......K...K.KPbc..bPP...........fPΩ......ΩPPPPPP
KKKLKKKLKKKLKKKPPPQPPPPPPPQPPPPQPPPPΩΩΩΩ!ΩΩΩPPPPPP
PPK...KPPPPPPPPPPPPPPPPPPPPPPPPPm..PPPPPPPPPPPPPPP
PPKh..KPPPPPPPPPPPPPPPPPPPPPPPPPc.cPPPPPPPPPPPPPPP
PPKgj.KPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PPKKKKKPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP`,
    start: '18,42 n',
    push: '43,20 4,43 33,43 3,4',
    actors: {
      guard:
        '39,14wp 31,13wp 24,12w 42,12w2 16,9ea 25,5e 42,5s 11,18sa 13,19s2 42,22wa 12,31e 34,31s 30,32s2 39,26wp 7,25e 27,26wp2 2,38s 7,38ea 7,42ea2 33,38w 27,42w',
      dog: '2,13e 9,12e 35,15e2 15,13w3 1,5s 6,6s 1,8n2 10,5s 13,7s 17,5s 30,5s 34,8w 33,5s2 2,22e 6,22n 20,18s 16,18s 16,22e 20,20n2 26,18w 30,21n 34,22n2 37,18s 1,35n 6,35n 3,35e3 9,32s2 16,31e 26,35n 23,35n 1,25e 33,25s 42,28w2',
      officer: '23,7s2 38,5s 34,42n2',
      ss: '37,9e2 38,35n 41,35n2',
    },
    music: 'march',
    par: 105,
    ceiling: '#3c3428',
    ground: '#847050',
  },
  {
    name: ['Арсенал', 'The Arsenal'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj.jAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj.jAAAAAAAAAAAAAAAAAAAAAAA
AAAAAADAAAAAACAAACAAACAAACAAAACACACAAACAAACAAAKKKNKKKAAAA
AAAAa...aAA.................................fAK....cKAAAA
AAAA.....AA..................................AK.....KAAAA
AAAD.....+.....*.....*.....*.....*.....*......+..k..NAAAA
AAAA.....AA..................................AK...j.KAAAA
AAAAac..aAA..................................AK...qhKAAAA
AAAAAA+AAAAAAACAAAA.AACAAACAAACAAACAAACAAACAAAKKK+KKKAAAA
AAAAAA.AAAWWWWXWWWW+WWWXWWWWWWWWXWWWXWWWWXWWWWAAA.AAAAAAA
AAAA.....AWjj..............WW...............cWA.....AAAAA
AAAA.....AWjw..w..w..w..w..WW................XD.....AAAAA
AAAA.....CW................WW..W..W..W..W....WA.....AAAAA
AAAC.....AX..*....*....*...XX..W..W..W..W....+......DAAAA
AAAA.....AWcw..w..w..w..w..WW..W..W..W..W....WA.....AAAAA
AhqA.....AW................WW................XA.....AAAAA
A..C.....CWc..............mWW...............cWD.....AAAAA
Ac.C.....AWWWWXWWWWXWWW.WXWWWWXW.WWWXWWWWXWWWWA.....DAAAA
AAAA.....AACAAACAAAKKMK+KKKMKKKK+KMKKAAADAAADAA.....AAAAA
AAAA..............AK|.............n|KAc.............AAAAA
AAAA..............AK................KA..............AAAAA
AAAC..............+....t...t...t.....+..............DAAAA
AAAA..............AK...............fKA..............AAAAA
AAAA......*.......AK|..............|KAg.....*.......AAAAA
AAAA.....AACAAACAAAKKMK+KKKMKKKK+KMKKAAADAAADAA.....AAAAA
AAAC.....AWWWWXWWWWXWWW.WXWWWWXW.WWWXWWWWXWWWWA.....DAAAA
AAAA.....CW..........c.....WW.......W...Wc...WD.....AAAAA
AAAA.....AX.xx.x..xx.xx.x..WW.......W...W....WA.....AAAAA
AAAA.....AW....x........x..WW................WA.....AAAAA
AAAC......+................XXw...............XA.....DAAAA
AAAA.....AW.x..xx.xx.xx.x..WW................WD.....A..cA
AAAA.....CX.x..xx.......x..WW...Ww..W...W....WA.....A...A
AAAA....sAW............jq.hWW...Wc..W.w1Ww..wWA.....A.qhA
AAAAAA.AAAWWWWXWWWXWWWWXWWWWWWWWXWWWW+WWWXWWWWAAADAAAAAAA
AAAKKK+KKKAAADAAADAAADAAAADAAADAAADAA.AAADAAAAΩΩΩΩΩΩΩAAAA
AAAKy....KA.................................fAΩ.....ΩAAAA
AAAK....yKA..................................AΩ.....ΩAAAA
AAAL.....+.....*.....*.....*.....*.....*.....<...'..!AAAA
AAAK.....KA..................................AΩ.....ΩAAAA
AAAKf..ycKA..................................AΩ.....ΩAAAA
AAAKKKLKKKAAADAAADAAADAAADAAAADAAADAAADAAADAAAΩΩΩΩΩΩΩAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA...AAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAf..AAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAqq.AAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '4,6 e',
    push: '3,17 40,41 32,3 52,32',
    actors: {
      guard:
        '15,22wp 7,32n 43,7wp 29,7wp2 49,30np 40,37wp 35,40w 11,17n 21,11wa 18,17n2 29,11sa 35,14sa 21,24na 23,31wa 11,33na 11,27sa2 30,33e 4,39n 8,36wa2',
      ss: '9,24n2 35,5e 46,23n2 28,40w 32,36w3 26,16n 12,11e2 42,12n 44,17w2 34,23w 30,23w2 19,27w 44,30w 38,31n 42,33e2',
      officer: '39,23n 27,20w 39,27w3 51,5w 51,8w2',
    },
    music: 'steel',
    par: 105,
    ceiling: '#343844',
    ground: '#70747c',
  },
  {
    name: ['Туннель под рекой', 'The River Tunnel'],
    rows: `
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEj.jEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEj.jEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEE
Eqq.EEEBEEEEEEYEEEYEEEYYEEYEEEYEEEYEEEEYEEEYEEEYEEEYEEEYEEE
Ef..B.....EE...............................~.....~....~..sE
E...Bb....EE........................~.........~...........E
EEEEEb....+........~......................................E
EEEEEc....EE.........~............................~.......Y
EEEEEEEBEEEEE.EEYEEEYEEEYEE.EEYEEEEYEE.EEYEEEYEEEYEE......E
EEEEYYYYWYYYY+YWYYYPPPPYPPP+PPYPPPPWWW+WWWXWWWXWWWWE'.....E
EEEEYc...d....d...YP..............PW.w.......wc...WE......E
EEEEY............dYP..v..v..v..v..PW..............WY......Y
EEEEW.............WY..............YXw.............XE..~...E
EEEEY.............YPj.v..v..v..v..PW..............WE.....~E
EEEEY.............YPjj.........f..PW.............mWE.....cE
EEEEYYY+YYWYYYYWYYYPPPPYPPP+PPYPPPPWWWXWWWXWWWWXWWWEEYE+EEE
EEEEEEE.EEEYYYYEYYYEYYYEYYY.YYEYYYEYYYEYYYYEYYYEYYYKKMK.KKK
EEEEE.....EY..........~.....~.............~......cYKc....hK
EEEEB..'..EY...'.....'..~..'.....'.....'.....'....YK......M
EEEEE.....+.......~.~..............................+..t...K
EEEEEs....EY.....................................fYK......K
EEEEEEE+EEEYYYYEYYY.YYYEYYYEYYYEYYY.YYEYYYEYYYYEYYYKKK...KK
EEEEEEE.EEEZZZZΓZZZ+ZZΓZZZZΦΦΦΦYΦΦΦ+ΦΦYΦΦΦΦKKKNKKKNKKKKYKKK
EEEEE.....EZ.........d...qZΦj.............ΦK.............1K
EEEEE.....EZ.............jZΦjxx.xx....xx..ΦK..............K
EEEEE.....YΓ..............ΓYj...xx.x......YN..k..k..k..k..N
EEEEY..~..EZ..............ZΦ..............ΦK..............K
EEEEE~...~EZ....d.d.....dcZΦf............cΦK.............hK
EEEEE~....EZZZZΓZZZ+ZZΓZZZZΦΦΦΦYΦΦΦ+ΦΦYΦΦΦΦKK+KKKNKKKKNKKKK
EEEEE.....YEEEEYEEE.EEEBEEEYEEEBEEE.EEYEEEBEE.EYEEEΩΩΩΩΩΩΩΩ
EEEEY.....EE.............................~...~...sEΩ......Ω
EEEEE.....EE...'~....'.....'.....'.....'~....'....EΩ..'...Ω
EEEEE.....+.....................................~.<.......!
EEEEEc....EE...............~.......~...~.........cEΩ......Ω
EEEEEEEYEEEEEEBEEEYEEEBEEEYEEEBEEEEYEEEBEEEYEEEBEEEΩΩΩΩΩΩΩΩ
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEE...EEEEEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEq..EEEEEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEqf.EEEEEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEE`,
    start: '6,5 e',
    push: '55,22 23,3 46,34 4,4',
    actors: {
      guard: '55,5wp 56,13s 36,6w2 56,9sp2 14,19ep 32,31wp 17,12wa2 20,12e 33,13w 36,10ea 31,24ea 38,23wa',
      mutant: '49,7w 52,11n2 49,20w 41,20w 46,18s2 47,33w 44,30w2 5,14e 9,20n 14,27e 20,23wa 25,26w2 9,27n',
      ss: '44,4w 35,18n2 40,31n 24,33e2 26,13n2 48,13e 57,17s 40,27e2 50,25w',
      dog: '5,19n 5,31e 9,33n2',
      officer: '52,18s 56,23s 54,27n2',
    },
    music: 'drip',
    par: 150,
    ceiling: '#2c3848',
    ground: '#5c6864',
  },
  {
    name: ['Двор Гризлы', "Grisla's Yard"],
    rows: `
ΦΦΦΦΦΦΦΦPPPPRPPPQPPPRPPPQPPPRPPPPΦΦΦΦΦΦΦΦ
Φog...cΦPch............f.......cPΦrq....Φ
Φc.....ΦPcΦ.....ΦΦ....ΦΦ....ΦΦ..PΦr.....Φ
Φ......ΦRfΦ.....................RΦh.....Φ
Φ......ΦP.......................PΦ......Φ
Φ......ΦP.......................PΦ......Φ
ΦΦΦ...ΦΦP.......................PΦΦΦ...ΦΦ
ΦΦΦKΦΦΦΦQ....*......*......*....QΦΦΦKΦΦΦΦ
Φ.....qΦPjΦ.....Φ.....ΦΦ....ΦΦ..PΦ.....cΦ
Φ......ΦPjΦj....Φ...........ΦΦ..PΦ......Φ
Φ......KPj......................PK......Φ
Kx.....ΦRj......................RΦ......K
Φ.....xΦP.......................PΦ.....cΦ
Φ......ΦP.......................PΦ.....bΦ
Φ......+...Φ.*..Φ...*.Φ....*ΦΦ..PKb....gΦ
K.....xΦP.......Φ.....Φ.....ΦΦ..QΦh.....K
Φ......ΦP.......................PΦb....bΦ
Φx.....KQ.......................PΦ......Φ
Φ......ΦP.......................PΦ......Φ
Φ......ΦP.......................RK......Φ
K......ΦP.ΦΦ....ΦΦ....ΦΦ....ΦΦ..PΦ......K
Φ......KR.ΦΦ.*..ΦΦ..*.ΦΦ...*....PΦ......Φ
Φ......ΦP........................+......Φ
Φ......ΦP.......................PΦ......Φ
K......ΦP.......................PΦ.....bK
Φ.....cKQ.......................QK......Φ
Φ......ΦP.ΦΦ....Φ.....ΦΦ....Φ...PΦ......Φ
Φc...xnΦP.......................PΦ......Φ
ΦΦKΦ.ΦΦΦPPPPRPPPQPPP.PPPRPPPQPPPPΦΦKΦ.ΦΦΦ
KKMK+KKKPPPPQPPPQPPP+PPPQPPPQPPPPWWXW+WWW
Kq.....KPx....................cxPWggw.wcW
K......KP.......................PW......W
M..t...MQ.......................QX......X
Kc.....KP......................cPW......W
Kc....fKPx....................hxPWhwc...W
KKKMKKKKPPPPQPPQQPPPQPPPQPPPQPPPPWWWXWWWW
PPPPPPPPPPPPPP...PPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPc.gPPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP`,
    start: '20,34 n',
    push: '4,7 37,7 15,35',
    actors: {
      grisla: '28,4n',
      ss: '2,27n 2,22n2 39,10s 38,16s2 35,33e 39,34n2',
      guard: '2,8s 1,16ea2 34,8s 1,34n',
      officer: '6,32n2',
    },
    music: 'boss',
    par: 45,
    ceiling: '#405468',
    ground: '#88806c',
  },
  {
    name: ['Погреб контрабандистов', "The Smugglers' Cellar"],
    rows: `
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞsjqΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞKKKKKΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞ..gΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞKh.gKΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞ...ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞK..jKΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞEΞΞΞΦΦΦKΦΦΦΦKKKΦKKKΦKΦKΦKKKΦΦΦKΦΦΦKKKMKKKKΞΞΞΞ
Ξb...bΞΦ...b..ΦK.............KΦ...ggΦK..r..fKΞΞΞΞ
Ξ.....EKb.....KΦ.b..b..b..b..KΦ.xx..ΦK..=...KΞΞΞΞ
E.....ΞΦ......ΦK.............ΦK.....KM......MΞΞΞΞ
Ξ.....+.......+..............KΦ.....ΦK......KΞΞΞΞ
Ξ....cΞΦ......ΦK.b..b..b..b..KΦ.xx..ΦK..=...KΞΞΞΞ
Ξbh..bΞΦ......ΦK.............KΦ.....ΦK......KΞΞΞΞ
ΞΞΞEΞΞΞK......KKKKKΦKKK.......+.....+.......MΞΞΞΞ
ΞΞΞΠΞΞΞΦ......ΦKKKLKKKKb..b..KΦ.x...ΦK..=...KΞΞΞΞ
Ξ..jjjΞΦ......ΦKb.b..KK......KΦ.x...ΦK......KΞΞΞΞ
Ξ....jΞΦ......ΦK.....KΦ......ΦK.....KM......KΞΞΞΞ
Π..'..ΠK.....jKK.....KKb..b.jKΦ.x...ΦK..=...MΞΞΞΞ
Ξ.....ΞΦ.....bΦL.....LK.....qKΦ.x...ΦK......KΞΞΞΞ
Ξ.....ΞΦ.b..jjΦK.....KK....jqKΦ.....ΦK.....fKΞΞΞΞ
Ξ.....ΞΦΦKΦ+ΦΦΦK.....KKKΦK+KKKΦΦΦKΦΦΦKKMK+KKKΞΞΞΞ
Π..'..ΞKKLK.KLKK.....KKLKK.KKKKKKMKKKKMKK.KKKΞΞΞΞ
Ξ.....ΠK.b...................KK.............KΞΞΞΞ
Ξ.....ΞL.....................LM.............KΞΞΞΞ
Ξ.....ΞK..*....*....*....*...KK.............MΞΞΞΞ
Π..'..+......................+..............KΞΞΞΞ
Ξ.....ΞK.....................KK.............KΞΞΞΞ
Ξ.....ΞK.....................KK.............KΞΞΞΞ
ΞΞΞ+ΞΞΞKKLK.KLKK.....KKLKK+KKKKKKKMKKK......MΞΞΞΞ
ΦΦΦ.ΦΦΦΞΦΦΦ+ΦΦΦKb....KKKLK.KKKΦΦΦΦΦΦΦM......KΞΞΞΞ
Φ.............ΦK.....KKu.....KΦo.x..ΦK......KΞΞΞΞ
Φ.............ΦL.....LK......KΦx....ΦK......KΞΞΞΞ
Ξx............ΞK....qKLu.....KΦ.....+.q....&MKKKK
Φjq...........ΦK...cbKK......LΦ.....ΦKgg....K.mcK
Φjxxc.x.......ΦKb.jqqKK......KΦ.....ΦK&..&..M...K
ΦΦΦΞΦΦΦ+ΦΦΞΦΦΦΦKKKLKKKK......KΦΦΦΦΦΦΦKKKMKKKK..cK
ΞΞΞΠΞΞΞ.ΞΞΠΞΞΞΞKKKNKKKK......KKKLKKKKΩΩΩΩΩΩΩΩKKKK
Ξ.............ΞKh....KL...........u.KΩ......ΩΞΞΞΞ
Ξ.~...........ΠN.....NK.............LΩ......ΩΞΞΞΞ
Π.............ΞK..k..KK.............KΩ..'...ΩΞΞΞΞ
Ξ.............+......+..............+.......!ΞΞΞΞ
Ξ...~........jΞK.....KK............uKΩ......ΩΞΞΞΞ
Ξ.....~..~..jgΞKn....KK..........qqrKΩ......ΩΞΞΞΞ
ΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞKKKNKKKKKKLKKKLKKKLKKKΩΩΩΩΩΩΩΩΞΞΞΞ
ΞΞΞΞΞΞΞΞΞq..ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞq.fΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ`,
    start: '1,7 e',
    push: '10,41 24,4 3,4 44,32',
    actors: {
      dog: '12,16s 13,6s 2,14s 1,22e 2,38n 13,37w 8,40n',
      guard: '10,11n 27,17n 26,10w 33,5sa 31,17na 16,31n 17,13sa 28,20w2 38,26wa2 11,32na 1,29e 35,28sa',
      officer: '23,16n 43,15w 24,40n 17,40e',
      ss: '21,6n2 42,6s 24,24e 17,24w2 41,31w 42,20s 34,36n 17,35s',
    },
    music: 'waltz',
    par: 120,
    ceiling: '#3c2c24',
    ground: '#94744c',
  },
];
