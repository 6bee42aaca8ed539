import type { EpisodeMap } from '../rules/level.ts';

/** The river gate and its warehouses, on the trail of the quartermistress. */
export const episode5: EpisodeMap = [
  {
    name: ['Причал', 'The Wharf'],
    rows: `
AAAAAAEAAAAEAAAKKKNKKKKNKKKKKKMKKKKMKKKΩΩΩΩΩΩΩAAAA
AAAA.x......xcAK.........fKK.........cKΩ.....ΩAAAA
AAAE..........AK....k.....KK.t..t..t..KΩ..l..ΩAAAA
AAAA...........+..........+...........<......!AAAA
AAAA..........AK.........cKK..........KΩ.....ΩAAAA
AAAAAAEAA+AEAAAKKKNKKKKNKKKKKKMKK+KMKKKΩΩΩΩΩΩΩAAAA
AAAEEEBEE.EEEBEEEBEEEBEEEBEEEBEEE.EEEBEEEBEEEEAAAA
EEEE.........................................EAAAA
Ef.B...............~....................~..~.BAAAA
E..C..~.....................................sEAAAA
EqqEEEEBEEE...EEBEEEBEE...EEBEEEBEE...EEEBEEEEAAAA
EEEKKKBKKKE...EPPPQPPPE...EKKKBKKKE...EPPPQPPPAAAA
AAAKjj...KE...EP..x.fPE...EKgbsb.KE~..EP.....PAAAA
AAAKj....KB...BP....xPB...BK.....KB..~BP.....PAAAA
AAAK.....BE...EP.....QE...EK.....BE...EQ.....PAAAA
AAAB....bKE...EQ.....PE..~EB.....KE.~.EP.....QAAAA
AAAK.....KE...EP.....PE...EK.....KE...EP.....PAAAA
AAAK.....+....BP.....+....BK.....+.....+....xPAAAA
AAAKb....KE...EP.....PE...EK.....KE...EP.....PAAAA
AAABc....KE...EQ.....PE...EB.....KE...EP.....QAAAA
AAAKb....BE...EP.....QE...EK.....BE..~EQx....PAAAA
AAAK.....KB...BPq....PB...BK.....KB~..BP.....PAAAA
AAAK.....KE...EPx....PE...EKb....KE...EPg..xcPAAAA
AAAKKK.KKKE...EPPP.PPPE...EKKK.KKKE...EPPP.PPPAAAA
ΦΦΦΦΦΦ+ΦΦΦE...EΦΦΦ+ΦΦΦE...EΦΦΦ+ΦΦΦE...EΦΦΦ+ΦΦΦAAAA
ΦjjΦxx...ΦB...BΦ.....ΦB...BΦx....ΦB...BΦ...wwΦΦΦΦΦ
Φ..K.x...KE...EP.....PE...EKxx...KE~..EP....wP.qqΦ
ΦjjΦ.....ΦE...EΦ...bmΦE...EΦ1....ΦE~..EΦ.....P..fΦ
ΦΦΦΦc...hΦE...EΦc.bbbΦE...EΦf....ΦEc..EΦc...hΦ...Φ
AAAΦΦΦKΦΦΦEEBEEΦΦΦPΦΦΦEEBEEΦΦΦKΦΦΦEEBEEΦΦΦPΦΦΦΦΦΦΦ`,
    start: '8,1 s',
    push: '45,27 3,9 3,26',
    actors: {
      officer: '24,1w 36,1s 44,13s 29,28n',
      guard:
        '17,1e 28,1e 32,1s2 36,26np 36,20np 43,9w 36,12w 24,13sp2 5,12s 4,21e2 16,12s 16,21na 32,12sa 43,21n2 5,28na 8,28n 20,27na2 32,25wa 44,28w2',
      ss: '29,4e2 30,7s2 41,28n',
      dog: '24,26n 24,19w 12,28e2 20,22n2 29,21w 16,27n',
    },
    music: 'harbour',
    par: 85,
    ceiling: '#2c3848',
    ground: '#70746c',
    sky: 'night 9,6',
  },
  {
    name: ['Пакгаузы', 'The Warehouses'],
    rows: `
PPPPPPPΦΦΦΦΦPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPΦh.cΦPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPΦ...ΦPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPΦq..ΦPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPΦΦΦKΦΦKΦKΦΦΦPPRPPΦΦΦKΦΦΦΦKΦΦΦKKNKKK
PPPΦ..f.......ΦP...PΦc........cΦK...1K
PPPΦ.ΦΦ..Φcb..ΦP...PΦ..........ΦK....K
PPPΦ.ΦΦ..Φ....ΦR...RΦ..Φ..Φ....ΦK....K
PPPK.bb.......KP...PK..Φ.*Φ....KNck..N
PPPΦ....b.....ΦP...PΦ..Φ..Φ....ΦK....K
PPPΦ.ΦΦ..ΦΦ...ΦP...PΦ..Φ..Φ....ΦK....K
PPPΦ.b........ΦP...PΦ..........ΦK....K
PPPΦ..........ΦR...RΦ..........ΦK....K
PPPΦΦΦKΦΦ+ΦKΦΦΦP...PΦΦKΦ+ΦΦKΦΦΦΦKKK+KK
PPPPPPRPP.PPRPPP...PPRPP.PPRPPPPRPP.PP
PPPPg...............................sP
PPPR....*.....*.....*.....*.....*....R
PPPP.................................P
PPPPPPPRPPP.PRPP...PPPRPPP.PPPRPPPP.PP
PPPΦΦΦΦKΦΦΦ+ΦΦΦP...PΦΦΦWΦΦ+ΦWΦΦΦWWW+WW
PPPΦqcΦ.......ΦR...RΦxqjΦ...ΦfxΦW....W
PPPΦ..Φ.......ΦP...PΦcx.Φ...Φ..ΦW....W
ΦΦΦΦ..Φ..Φ....ΦP...PΦ...Φ...Φ.xΦW...wW
ΦjjK..Φ..Φ....KP...PW..........WX...wX
Φ..K..Φ..Φ....ΦP...PΦ..........ΦW....W
ΦjjΦ..Φ..Φ....ΦR...RΦ...Φ...Φ..ΦW....W
ΦΦΦΦ..........ΦP...PΦ...Φ..xΦ..ΦW....W
PPPΦh.........ΦP...PΦ...Φ...Φ..ΦW.cwmW
PPPΦΦΦKΦΦ.ΦKΦΦΦPP.PPΦΦΦWΦΦ.ΦWΦΦΦWWXWWW
PPPKKKLKK+KLKKKPP+PPAAABAA+ABAAAΩΩΩΩΩΩ
PPPKf.........KPb.bPAgx........AΩ....Ω
PPPLft*.t.*t..KP..cQB..'...'...AΩ.'..Ω
PPPK...........+..fPAx.........<.....!
PPPKg.........KP..bPAc........xAΩ....Ω
PPPKKKLKKKKLKKKPQQPPAAABAAAABAAAΩΩΩΩΩΩ
PPPPPPPPPPPPPPP...PPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPP..jPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPcjqPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP`,
    start: '17,33 n',
    push: '16,34 9,4 3,24',
    actors: {
      guard:
        '29,16wp 17,7sp 36,15s 14,15e2 33,16wp2 13,5s 5,5sa 4,11e 9,9sa 4,8ea2 23,5sa 28,12w 21,9n 30,5sa2 4,20ea 13,27n 8,23na2 22,20e 30,21wa 30,26n2 33,11e2 6,30e 13,30sa2 22,33e 21,30e2',
      ss: '6,15e 22,15w2 27,5s2 27,27w 21,27e2 33,25s 36,27n2 29,33n',
      officer: '10,6s2 30,7w 34,5s 4,32e',
      dog: '5,26n 5,23e2',
    },
    music: 'harbour',
    par: 80,
    ceiling: '#443c30',
    ground: '#8c7c60',
  },
  {
    name: ['Контора', 'The Counting House'],
    rows: `
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KjchKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
Kj..KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
K...KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KKLKKKKKKKNKKKKOKKKKKKKKOKKKKOKKKKOOKOOO
Ke..eKK............KK....kk.....cKO....O
L....KK............KK............KO....O
K....+....k...k....+.............+..'..K
Kec.eKK...........cKK...........kKO....O
KKLKKKK...*.KOKOMOKKK...*.KOKK..KKO....O
KKMKKKO.....KOO...OOK.....KΨΨΨ..ΨΨO....O
K....KK...k.NO.....OO.....OΨ.....ΨK.'..O
K....KK.....KO....qOK.....KΨ.....ΨO....K
M.....+.....KO...hgOK.....KΨ..*..ΨO....O
K...eKK....fKOm..qgOK.....KA.....AOf...O
K.'..KKKKNKKKOOO+OOOKKKOKKKΨ.....ΨOOO+OO
K....MKKKΨKKKΨKK.KKΨKKKΨKKKΨ.....ΨAAA.AA
K....KK...................KΨ..*..ΨA....A
Mc...KK...u...u...u...u...KΨ.....ΨA...aA
Ke...+.....................+.....+....aD
Ks...KK...................KΨc....ΨA....A
KKK.KKKKΨKK.KK..*..KΨKK.KKKΨΨΨAΨΨΨA....A
OOO+OOOKOOO+OK.....KOOO+OOKOOOKOOOA....A
O...........OΨ....jΨO........O..fOD....A
O...........KK...jjKK........O...OA....D
K..O..O.....OKu...uKO.....O..O...KA....A
O..O........OKc...fKO........O...OAah.cA
O..O.OKOO+OOOKKKΨKKKOOO.OKOO.O...OAAA<AA
O..O.OWWW.WWWKKKNKKKNKK+KKKO.O...OΩΩΩ.ΩΩ
O..O.KW....xWKc...........KK.O...OΩ....Ω
K..O.OXx....WK.....k......NO.O...KΩ.'..Ω
O....OWqj...+.............KO.....OΩ....Ω
O...cOWq....WK1...........KO....cOΩ....Ω
OOKOOOWWWXWXWKKKKNKKKKNKKKKOOOKOOOΩΩΩ!ΩΩ
KKKKKKKKKW...WKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKWf..WKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKWqq.WKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKWWWWWKKKKKKKKKKKKKKKKKKKKKKKKKK`,
    start: '1,6 e',
    push: '16,9 2,4 11,33',
    actors: {
      officer: '18,6s 32,6w 38,9w2 14,26n 38,22w2 10,26w 32,23s3 15,30n 21,32n2',
      guard:
        '11,13n 12,7w 7,6sa2 25,14n 36,13np 35,5sa 1,20e 1,11e2 31,18np 28,20e2 18,22w 18,26wa2 4,29na 1,32na 2,26na2 32,26wa 28,29na2 7,32n',
      ss: '27,5s2 4,18n2 29,12n 23,18w 15,17w2 35,25e 31,32w 10,32n2',
    },
    music: 'sneak',
    par: 60,
    ceiling: '#403428',
    ground: '#8c7c60',
  },
  {
    name: ['Прачечная', 'The Laundry'],
    rows: `
ZZZZZZΓZZZZZZZZZZZZZZZZZZZZZZZZZZZΓZZZZZZZ
ZZZZ.~...qZZ.............~...~ZZ2....cZZZZ
ZZZZ......ZZ..........~.......ZZ......ZZZZ
ZZZZ......ΓZ............~...~.ZΓZZZZ..ZZZZ
ZZZΓZZ..ZZZZ..................ZZ.~....ΓZZZ
ZZZZ......ZZ...~....'.........ZZ......ZZZZ
ZZZZ....~.+....ZZZZZZZZZZZZ....+.~ZZZ.ZZZZ
ZZZZ......ZZ...ZZZZZYZZZZZZ...ZZ......ZZZZ
ZZZΓZZ..ZZZZ...ZZc...g..fZZ...ZZ.....~ΓZZZ
ZqjZ.....~ΓZ...ZZ........ZZ...ZΓZZZZ..ZZZZ
Z..Γ......ZZ...ZY....~...ZZ...ZZ......ZZZZ
ZjcZf..~.cZZ...ZZ...v....YZ..~ZZ.~....ZZZZ
ZZZZZZΓZZZZZ~..ZZ........ZZ...ZZZΓZ+ZZZZZZ
ZZZPPPYPPPPZ...ZZ........ZZ...ZZZZZ.ZZZZZZ
ZZZPc.....PZ...+..~..~...ZZ...ZZ.....cZZZZ
ZZZPv.....YZ...ZZ...v....ZZ....+.....bZZZZ
ZZZYh.....PZ...ZZ........YZ...ZZ......ZZZZ
ZZZPv.....+....ZY........ZZ...ZZ..'...ZZZZ
ZZZP......PZ...ZZ...~....ZZ...ZZb.....ZZZZ
ZZZP..v...PZ...ZZ........ZZs..ZZ......ZZZZ
ZZZPPPYPPPPZZZZZZZYZZ.ZYZZZZZZZZ......ZZZZ
YYYYYYWYYYYZZZYZZZYZZ+ZZZYZZZZZZ......ZZZZ
Yc.Y....d.YZ~qj.c...........~.ZZ..'..bZZZZ
Y..W......+....'....'....'....ZZ......ZjqZ
YcmW.....dYZ.~.................+......Γ..Z
YYYY......YZs...........~....~ZZ......ZcjZ
ZZZY..'...YZZZYZZZYZZ.ZZYZZZ.ZZZZZZ.ZZZZZZ
ZZZY......WΩΩΩ!ΩKKMKK+KMKKZZ+ZZKKLK+KKKZZZ
ZZZY......YΩ...ΩKc..q....KZ...ZK.y...gKZZZ
ZZZWj.....YΩ.'.ΩK...t....KZb..ZK......LZZZ
ZZZYj.....YΩ....>.........+...+.......KZZZ
ZZZYjcd..fYΩ...ΩK........KZbc.ZK..yKchKZZZ
ZZZYYYWYYYYΩΩΩΩΩKKKKMKKKKKZZΓZZKKKLKKKKZZZ`,
    start: '29,29 w',
    push: '38,24 3,23 3,10',
    actors: {
      guard:
        '28,11np 28,17np 28,1w 25,5w2 9,3sa 6,10n 5,1sa 34,2sa 37,1sa2 20,8s 24,14s 22,19wa 9,14s 37,14s 37,19s2 4,22ea 14,22w 22,23wp 37,29w 36,31wa2',
      dog: '22,1w 4,7e2',
      ss: '15,3n2 32,7n 17,15s 17,11s2 32,17s 18,24w2 18,31w2',
      officer: '24,10n2 19,28e',
      mutant: '4,19n 4,14e2 4,29n 9,31n2',
    },
    music: 'clinic',
    par: 75,
    ceiling: '#64747c',
    ground: '#98a4a4',
  },
  {
    name: ['Сторожевая башня', 'The Watchtower'],
    rows: `
AAAAACAAAAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAAAAAA
AAAA|c|AA...................................AAAAA
AAAC..c+....................................AAAAA
AAAA|.|AA...................................AAAAA
AAAAA+AAAAAAFAAAFAAAFAAA+AAAFAAAFAAA.AFAA...FAAAA
AAAAA.AAKKKMKKKAAAADAAAA.AAADAAAAKKK+KKKA...AAAAA
AAAA...AK..c..KAjj..a...........AKc....KA...AAAAA
AAAA...AK..t..KAj...*.....*.....DMw....MF...AcjAA
AAAF...+......+.................AKm....KA...F..AA
AAAA...AK....hKAa..a.....a.....cAKw...wKA...AjqAA
AAAA...AKKKMKKKAAAADAAADAAAADAAAAKKKMKKKA...AAAAA
AAAA.*.AAAADAAAWWWWXWWWXWWWWXWWWWAAADAAAF...AAAAA
AAAF...FA...afAW...............2WAc....AA...FAAAA
AAAA...AA.....AW................WA.....AA...AAAAA
AAAA...AA.....AW................WA.....AA...AAAAA
AAAA...AD.....DX...WWXWWWWXWW...XD.....DA...AAAAA
AAAF...FA..*..AW...WΩΩΩΩΩΩΩΩW...WAw.*..AF...FAAAA
AAAA...AA.....AW...XΩ......ΩX...WA.....AA...AAAAA
AAAA.*.AA.....AW...WΩ......ΩW...WA.....AA...AAAAA
AqqA...AA.....AW..'WΩ..'...ΩW..cXD.....AA...AAAAA
A..F....+.....<....>.......!W...WA......+...FAAAA
Af.A...AA.....AW...WΩ......ΩW...WAw....AA...AAAAA
AAAA...AA..*..AW...XΩ......ΩX...WAw.*..AA...AAAAA
AAAA...AA.....AW...WΩΩΩΩΩΩΩΩW...WA.....AA...AAAAA
AAAF...FD.....DX...WWXWWWWXWW...XD.....DF...FAAAA
AAAA.*.AA.....AW................WA.....AA...AAAAA
AAAA...AA....jAW................WAj....AA...AAAAA
AAAA...AA.a.aqAW...............hWAq....AAc..AAAAA
AAAF...FAAADAAAWWWWXWWWXWWWWXWWWWAAADAAAAA+AAAAAA
AAAA...AKKKLKKKAAAADAAADAAAADAAAAKKKNKKKAA.AAAAAA
AAAA...AKy...cKAc...afa.........AKf.c..KA..sAAAAA
AAAA...AK.....LDa...*.....*.....DN..k..NA...AAAAA
AAAF.*.+......KA................AK.....KF...FAAAA
AAAA...AKy...1KA............a...AK.....KA...A...A
AAAA...FKKKLKKKAAAADAAAA.AAADAAAAKKK.KKKA...C..hA
AAAA...AAAAAFAAAFAAAFAAA+AAAFAAAFAAA+AFAA...A.jgA
AAAF...AA...................................FAAAA
AAAA...+....................................AAAAA
AAAAf.cAA..................................cAAAAA
AAAAAFAAAAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAAAAAA`,
    start: '4,2 e',
    push: '44,8 3,20 44,34',
    actors: {
      guard:
        '5,30np 5,38n 6,34n2 5,24np2 42,14sp 43,20n 39,2wp2 42,37wp 35,36w 10,6s2 13,30wa 13,33wa2 34,6ea 18,7ep 26,9e2 11,14sp 35,26n 35,20ep2 18,31n 25,31wp2 30,26wp',
      ss: '6,19n 43,7w2 41,31w 38,31n2 38,7w2 31,9w 13,19w2 34,14e 29,18s 31,12w 25,13n2',
      officer: '43,27w 29,37n2 13,9w 36,30s 11,27n 30,30w 24,27w3',
    },
    music: 'steel',
    par: 90,
    ceiling: '#40485c',
    ground: '#7c7c80',
    sky: 'storm 9,1 42,29',
  },
  {
    name: ['Большая псарня', 'The Great Kennels'],
    rows: `
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPKKKKKPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPKjjjKPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPKj..KPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPK...KPPPPPPP
PPPPPPPIPPPPPPPPPPPIPPPPPPPPPPPIPPPKKMMKKKPPPPP
P...P....fPP..bcPP;..sPPfc..PP...cPK..h.1KPPPPP
Pj..Q.....IP....PI....IP.t..PI...;IM..k..MPPPPP
Pgh.P;...;PP...bPP...;PP....PP...;PK.....KPPPPP
PPPPP.....PP....PP....PP....PP....PK.....KPPPPP
PPPPPPP+PPPPPP+PPPPP+PPPPP+PPPPP+PPKKK+KKKPPPPP
PPPPPPP.PPPPPP.PPQPP.PPPPP.PPQPP.PPPPP.PPPPPPPP
PPPPPs..................................sPPPPPP
PPPPQ.....*.....*.....*.....*.....*......QPPPPP
PPPPP....................................PPPPPP
PPPPPPP.PPPPPPPPQPPP.PPPPPPPQPPP.PPPPP.PPPPPPPP
PPPPPPP+PPPPPPPPPPPP+PPPPPPPPPPP+PPPPP+PPPPPPPP
PPPPP...,.PPx...PPq;..PP..bhPP....PPc..;jPP.qgP
PPPPI.....IPc...PIq...IP....PI....IP....jP...hP
PPPPP.....PP....PP;...PP....PP;...PP.....Q....?
PPPPP,...cPP...xPP...;PP...bPP..;cPP....;P....P
PPPPPPPIPPPPPP+PPPPP+PPPPP+PPPPIPPPPPP+PPPPPPPP
PPPPPPPQPPPQPP.PPQPP.PPQPP.PPPQPPPQPPP.PPPPPPPP
PPPPPc...................................PPPPPP
PPPPQ.....*.....*.....*.....*.....*......QPPPPP
PPPPP....................................PPPPPP
PPPPPPP.PPQPPP.PPQPP.PPQPP.PPQPP.PPQPP.PPPPPPPP
PPPPPPP+PPPPPP+PPPPP+PPPPP+PPPPP+PPAAA+AAAPPPPP
PPPPP.....PP...cPP....PP.;..PP...cPAa...aAPPPPP
PPPPI.....IP.'..PP.'..PI....IP.'..PD.....DPPPPP
PPPPP.....PP....PP....PP....PP....PA.....APPPPP
PPPPPf..;;PP....PP....PPs.c;PP....PAac..aAPPPPP
PPPPPPPIPPPPPP.PPPPP.PPPPIPPPPPP.PPAAA<AAAPPPPP
PPPPKKKLKKKLKK+KKPPP+PPPPPPQPPPP+PPΩΩΩ.ΩΩΩPPPPP
PPPPKc.yK...K...KPb..bPP.........fPΩ.....ΩPPPPP
PPPPL...........KP...cPP."v.".v"..QΩ..'..ΩPPPPP
PPPPK...y.......+......+..v...vc..PΩ.....ΩPPPPP
PPPPK..fK...K.y.KPb.cbPP......f...PΩ.....ΩPPPPP
PPPPKKKKLKKKLKKKKPPQPPPPPPQPPPPQPQPΩΩΩ!ΩΩΩPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPj.cPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPj.hPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP`,
    start: '19,36 n',
    push: '41,18 33,37 4,6 37,4',
    actors: {
      guard:
        '39,12wp 30,12wp 35,11w 37,13w2 18,7ea 27,5w 40,6n 15,18sa 12,17e2 40,16sa 12,27e 33,27s 30,30e2 37,23wp 12,23n 21,23ep2 6,33e 11,36ea 11,33ea2 31,36w 27,33w',
      dog: '6,13n 12,11e 24,13w2 18,12n3 6,5e 9,6n 8,5s2 12,6n 15,5s 21,5s 31,5e 33,5s 30,5s2 9,18n 5,19n 18,17n 21,16w 18,16s 18,18e2 24,16s 30,19n 33,17w2 36,17e 8,30n 5,29s 6,30n3 15,27w2 18,28s 27,30n 24,30n 6,23n 32,22w 40,23w2',
      officer: '24,6s2 38,5s 33,33w2',
      ss: '36,6s2 40,29n 36,28e2',
    },
    music: 'march',
    par: 60,
    ceiling: '#3c3428',
    ground: '#847050',
  },
  {
    name: ['Арсенал', 'The Arsenal'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAqjcAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj..AAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA...AAAAAAAAA
AAAAADAAAAAACAAACAAACAAACAAAACAAACAACCAAAKKNKKK
AAAAa..aAA.............................fAK.h..K
AAAD....AA.....*.....*.....*.....*......AK.k..N
AAAA....+................................+....K
AAAAac.aAA.............................gAK...cK
AAAAAA+AAAAAACAAA.AACAAACAAACAAAACAAACAAAKKK+KK
AAAAAA.AAWWWWXWWW+WWXWWWWWWWXWWWXWWWWXWWWAAA.AA
AAAA....AWm.............WW.............cWA....A
AAAA....AW..............WW..............XD....A
AAAA....AX..w.*w..w*.w..XX..W..W..W..W..WA....A
AAAC....CW..............WW..W..W..W..W..+.....D
AAAA....AW..............WW..............WA....A
AAAA....AWc............cWW.............cWD....A
AAAA....AWWWWXWWWXWWW.WWWWWXW.WWXWWWWXWWWA....A
AcqC....AAACAAAAAKKMK+KKKMKKK+KKKAAAADAAAA....D
A..C............AK|.........n.q|KA............A
Ah.A.....*......AK..t...t...t.j.KA.....*......A
AAAA............+................+............A
AAAA............AK|...........f|KAjj..........A
AAAC....AAACAAAAAKKMK+KKKMKKK+KKKAAAADAAAA....D
AAAA....AWWWWXWWWXWWW.WWWWWXW.WWXWWWWXWWWA....A
AAAA....CW..............WW.....w.Wcw1W..WA....A
AAAA....AX.x..xx.xxcx...WW.......W...W..WD....A
AAAC....AW.x..xx....x...XX...........w..XA....D
AAAA.....+..............WW..............WA....A
AAAA....AW.x..xx.xx.xx..WW..wW.......W..WA....A
AAAA...sAW..........h...WW..wW.......WcqWA...cA
AAAAAA.AAWWWXWWWXWWWWXWWWWWWWXWWW+WWXWWWWAADAAA
AAAKKK+KKAAAADAAADAAADAAADAAADAAA.AADAAAAΩΩΩΩΩΩ
AAAKy...KA..............................AΩ....Ω
AAALf...KA.....*.....*.....*.....*......AΩ.'..Ω
AAAKy...+...............................<.....!
AAAK.cqyKA.............................fAΩ....Ω
AAKKLLKKKAAADAAADAAADAAADAAAADAAADAAADAAAΩΩΩΩΩΩ
AAK...KAAAAAAAAAAAAm..AAAAAAAAAAAAAAAAAAAAAAAAA
AAKj..KAAAAAAAAAAAAc.cAAAAAAAAAAAAAAAAAAAAAAAAA
AAKqjcKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAKKKKKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '4,6 e',
    push: '3,19 4,37 36,4 20,37',
    actors: {
      guard:
        '13,21ep 7,29n 38,6wp 22,6ep2 36,21wp 35,34wp 29,34w 23,16w 18,11wa 23,12w2 35,13wa 26,11sa 18,20sa 14,30wa 20,30wa 11,25sa2 27,30n 5,36w 7,33wa2',
      ss: '7,22n2 32,5w 42,22e2 22,33s 39,36w3 12,16n 10,11e2 39,12w 31,11s2 31,20w 28,19w2 18,25w 38,26e 34,29w 39,30n2',
      officer: '43,28w 25,20e 39,28w3 45,5w 45,8w2',
    },
    music: 'alarm',
    par: 75,
    ceiling: '#343844',
    ground: '#70747c',
  },
  {
    name: ['Туннель под рекой', 'The River Tunnel'],
    rows: `
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEh.cEEEEEEEEEEEEEEEEEEEEEEEEEE
EEEEEEEEEEEEEEEEEEEEEE..qEEEEEEEEEEEEEEEEEEEEEEEEEE
Eh.EEBEEEEEEEYEEEYEEEYEWEYEEEYEEEEYEEEYEEEYEEEYEEEE
E..B..bcEE..................................~...~cE
EcqB....+.............~.....................~~~...E
EEEE...bEE........~.........................~.....Y
EEEEEBEEEEE.EEEYEEEYEEE.EEYEEEYEE.EEEYEEEYEEE.~...E
EEEYYYYWYYY+YWYYPPPYPPP+PPYPPPWWW+WWXWWWXWWWE...~.E
EEEY........d..YP............PW.....w.....cWY.....E
EEEW...........WY..v..v..v...YXw...........XE.....Y
EEEY...........YP..v..v..v...PW.......j....WEj....E
EEEYjj.....dcd.YP..f.........PW......wjj..mWEjj..sE
EEEYYY+YYYWYYYYYPPPYPPP+PPYPPPWWWWXWWWWXWWWWEEE+EEE
EEEEEE.EEYYYEYYYEYYYEYY.YYYEYYYEYYYEYYYEYYYYKKK.KKK
EEEE....EYf..............................~qYKh...cK
EEEB.'..+.....'.....'.....'...~.'.....'.....+.....M
EEEE...sEYc.~~.......................~....~YK.....K
EEEEEE+EEYYYEYYY.YYEYYYEYYYEYY.YYYEYYYYEYYYYKK...KK
EEEEEE.EEZZZΓZZZ+ZZΓZZZΦΦΦYΦΦΦ+ΦΦYΦΦΦKKKKNKKKKNYKKK
EEEE..~.EZ..........d.ZΦ............ΦK.....h..1...K
EEEE...~EΓ............ΓY.x..xx.xx.x.YN..k..k..k...N
EEEY...~EZ...........dZΦfx..xx.xx...ΦK............K
EEEE....YZcd.........dZΦc...........ΦK...........qK
EEEE....EZZZΓZZZ+ZZΓZZZΦΦΦYΦΦΦ+ΦΦYΦΦΦKK+KKNKKKKNKKK
EEEE....EEEEBEEE.EEYEEEBEEEYEE.EEEBEEEE.EYEEΩΩΩΩΩΩΩ
EEEY....EE...~.........~....~............~sEΩ.....Ω
EEEE..~.+.....'...~.'.....'.....'...~.'....<...'..!
EEEEqj.cEE.....~................~.......c..EΩ.....Ω
EEEEEYEEEEEEBEEEYEEEBEEEYEEEBEEEYEEEBEEEYBEEΩΩΩΩΩΩΩ
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEE...EEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEf..EEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEqq.EEEEEEEE
EEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEEE`,
    start: '4,5 e',
    push: '47,19 23,3 41,29 3,4',
    actors: {
      guard: '46,8sp 49,4w 48,12w2 19,5ep2 13,16ep 28,27wp 12,12na2 19,12e 28,12n 31,9ea 24,22ea 35,20wa',
      mutant: '40,5w 28,6n2 39,17n 33,16w 26,16w2 42,26w 22,28w2 5,10w 4,15e 11,22e 19,20wa 20,23w2 4,27n',
      ss: '34,6w 19,17e2 35,26w 37,28e2 17,9e2 42,11w 49,16s 32,23n2 42,20w',
      dog: '7,17n 7,28n 7,22w2',
      officer: '45,15s 48,20w 45,20s2',
    },
    music: 'drip',
    par: 90,
    ceiling: '#2c3848',
    ground: '#5c6864',
  },
  {
    name: ['Двор Гризлы', "Grisla's Yard"],
    rows: `
ΦΦΦΦΦΦΦPPPPQPPPRPPPQPPPRPPPPΦΦΦΦΦΦΦ
Φc...oΦPf......c.....f....hPΦ...rrΦ
Φ....gΦPcΦ.....Φ.....Φ.....PΦ....qΦ
Φ.....ΦP.Φ.....Φ.....Φ.....RΦ....hΦ
Φc....ΦQ...................PΦ.....Φ
ΦΦ...ΦΦP.....l......l......PΦΦ...ΦΦ
ΦΦΦKΦΦΦP...................PΦΦΦKΦΦΦ
Φx....ΦP...................QΦc..bcΦ
Φn....ΦRcΦΦ....ΦΦ....Φ.....PΦ....hΦ
Kx....KP.............Φ.....PΦ....bK
Φ.....ΦP...................PK....bΦ
Φ.....ΦP...................PΦ.....Φ
Φx....+......l......l......RΦ.....Φ
K.....ΦP...................PΦ.....K
Φ.....ΦP.ΦΦ....Φ.....ΦΦ....PΦ.....Φ
Φ.....ΦP.ΦΦ....Φ.....ΦΦ....PK.....Φ
Φ.....KQ...................QΦ.....Φ
Φ.....ΦP...................PΦ....bΦ
Kx....ΦP...................PΦ.....K
Φ.....ΦP.....l......l.......+.....Φ
Φ.....ΦP.Φ.....ΦΦ....Φ.....PΦ.....Φ
Φ.....KR.Φ...........Φ.....PΦ.....Φ
Kx....ΦP...................RKj....K
Φc....ΦP...................PΦb....Φ
Φc...qΦP...................PΦjj...Φ
ΦΦΦ.ΦΦΦPPPQPPPRPP.PPQPPPRPPPΦΦΦ.ΦΦΦ
KKK+KKKPPPQPPPQPP+PPQPPPQPPPWWW+WWW
Kc....KPx................hxPWhw..cW
M....jMQ..................cQX....wX
K...jjKP..................cPW.....W
Kf...cKPx.................xPWw...cW
KKKMKKKPPPPQPPRQPPPQPPPQPPPPWWWXWWW
PPPPPPPPPPPPPj..PPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPg.hPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP`,
    start: '17,30 n',
    push: '3,6 31,6 14,31',
    actors: {
      grisla: '8,2s',
      ss: '4,24n 1,21n2 33,24w 33,15w2 29,29n 33,30n2',
      guard: '1,17e 2,7sa2 31,9s 5,30n',
      officer: '1,30n2',
    },
    music: 'boss',
    par: 75,
    ceiling: '#40403e',
    ground: '#88806c',
    sky: 'dusk 8,1',
  },
  {
    name: ['Погреб контрабандистов', "The Smugglers' Cellar"],
    rows: `
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΦΦΦΦΦΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΦcmcΦΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞj.jΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΦ...ΦΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞj.jΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΦ...ΦΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞEEΞΞΦΦΦKΦΦΦKKKKΦKKKΦKKKKΦMKΦΦΦKKKMKKKΞΞΞΞ
Ξb..bΞΦ.....ΦK...........KΦ....ΦK....fKΞΞΞΞ
Ξ....ΞΦb....ΦK...........KΦ.x..ΦK.....KΞΞΞΞ
E....+......+...b..b..b..ΦK.x..KM..=..KΞΞΞΞ
Ξ...hΞΦ.....ΦK...........KΦ....ΦK.....MΞΞΞΞ
Ξbc.bΞΦ.....ΦK...........KΦ.x..ΦK.....KΞΞΞΞ
ΞΞEΞΞΞΦ.....ΦKKKΦKKK..b...+....+...=..KΞΞΞΞ
ΞΞΠΞΞΞK....bKKKLKKKK.....KΦ....ΦK.....KΞΞΞΞ
Ξ.jjjΞΦ.....ΦKqqjbKΦ.....KΦ.xx.ΦK.....MΞΞΞΞ
Ξ...jΞΦ....bΦKq...KKj.b..ΦK....KM..=..KΞΞΞΞ
Ξ....ΞΦ...jjΦLc...LKq....KΦ....ΦK.....KΞΞΞΞ
Π.'..ΠΦ...bjΦK...bKKqj...KΦ..ggΦK...rfKΞΞΞΞ
Ξ....ΞΦΦΦ+ΦΦΦK....KKKK+KKKΦΦKΦΦΦKKK+KKKΞΞΞΞ
Ξ....ΞKKK.KLKKb...KLKK.KKKKKKKMKKKK.KKKKKKK
Ξ....ΞK.....b......b.....KK.....&.....K.jjK
Π.'..ΞK..................KK...........M..jK
Ξ....+....*....*....*....+............K..jK
Ξ....ΞK..................KK...........MKKKK
Ξ....ΞK.................bKK....&......KΞΞΞΞ
ΞΞΞ+ΞΞKKK.KLKK....KLKK+KKKKKKMKKK.....KΞΞΞΞ
ΦΦΦ.ΦΦΞΦΦ+ΦΦΦK....KKKK.KKKΦΦΦΦΦΦM.....KΞΞΞΞ
Φjj.x.x.....ΦL....LK.u...KΦ..x.ΦK.....MΞΞΞΞ
Ξq..........ΞK....KK.....KΦ....ΦK....qKΞΞΞΞ
Φc..........ΦK....KK....uLΦ....+.....&KΞΞΞΞ
Φx.......x..ΦK....KLu....KΦo..xΦK...ggKΞΞΞΞ
ΦΦΦΞΦΦ+ΦΦΞΦΦΦKKLKKKK.....KΦΦΦΦΦΦKKKMKKKΞΞΞΞ
ΞΞΞΠΞΞ.ΞΞΠΞΞΞKKNKKKK.....KKLKKKKΩΩΩΩΩΩΩΞΞΞΞ
Ξ...........ΞKh...KK.........qrKΩ.....ΩΞΞΞΞ
Ξ...........ΞK....KK..........qKΩ.....ΩΞΞΞΞ
Π...........+.....+............+...'..!ΞΞΞΞ
Ξ.........~jΞK....KK...........KΩ.....ΩΞΞΞΞ
Ξ~.....~~.jgΞKn...KK....u......KΩ.....ΩΞΞΞΞ
ΞΞΞΞΠΞΞΞΠΞΞΞΞKKNKKKKKKKLKKKLLKKKΩΩΩΩΩΩΩΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞKj.cKΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞKq.jKΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞKKKKKΞΞΞΞΞΞΞΞΞΞΞΞ`,
    start: '1,7 e',
    push: '27,4 3,4 28,36 38,19',
    actors: {
      dog: '11,12w 10,5w 1,13e 1,21e 10,34n 2,35w 1,31e',
      guard: '8,15n 24,12w 20,15n 27,6sa 27,12na 24,21w 17,28na 18,20n2 33,24wa2 5,25ea 1,25s 27,26ea',
      officer: '24,5w 37,14n 23,34n 15,31e',
      ss: '18,5w2 36,6s 14,12s 12,22n2 35,27w 37,22w 30,35n 15,35n',
    },
    music: 'harbour',
    par: 80,
    ceiling: '#3c2c24',
    ground: '#94744c',
  },
];
