import type { EpisodeMap } from '../rules/level.ts';

/** The laboratories under the hill, where the doctor brews soldiers. */
export const episode2: EpisodeMap = [
  {
    name: ['Сточный канал', 'The Drains'],
    rows: `
EEEEEEEEEEEEEBEEEEEEEEBEEEEEEEBEEE
Eb..bEE.~.......................sE
E....EE................~........~E
E....+.....~...........~.~.......E
EbccbEE.....~..................~.E
EEEEEEEEEBEEEEEEEBEEEEEEEEBEE....E
YYYYYYΩΩΩΩΩΩΩΩZZΓZZEEEEEEEEEE....E
Yg..hYΩ......ΩZf.jZEEEEEEEEEE....E
Yc...YΩ..'...ΩZ..jZEEEEEEEEEE'.~.B
Y....Y!.......+...ΓEEEEEEEEEE....E
Y....YΩ......ΩZ...ZEEEEEEEEEE....E
YY...YΩΩΩΩΩΩΩΩZ..dZEEEEEEEEEE....E
EEBYEEEEEEEEEEΓ..cZEEEEEEEEEE....E
Es..cEEEEEEEEEZ..dZE;....;jEBj...E
E....EEEEEEEEEZ..dΓE.....cqqEj...E
B....BEEEEEEEEZ...ZE........C....E
E.'..EEEEEEEEEΓ...ZE.......jEc...E
E...~EEEEEEEEEZ...E........EEE...E
E....EZZZZΓZZZZ...B........EEE...E
B..~.BZ...........E........EE....E
Egi.~EΓ...........ZE.......EEb~..E
Eq'..EZ.....'.....ΓE.......EY~...E
E.~..+............ZE.......EE.'..Y
B....EZ...........ZE;.....mEE....E
E.i..EZZZZΓZZZΓZZZZEEEEEEEEEE....E
E....BYYYYWYYYWYYYYWYYYWYYYYY....E
E.'..EYdc...~...dh......d..YE.'..Y
B....EY~...'.~..'~...'.....YE.~..E
E~~...+.....................+..~fE
E.~..EYjj.....~............YEg..bE
EEBEEEYYYYWYYYWYYYYWYYYWYYYYEEYEEE`,
    start: '1,2 e',
    push: '18,18 3,12 28,15',
    actors: {
      guard: '29,11n 29,2wp 22,1s 29,16e 29,23n 29,27na 10,28s 22,29ea 12,27ep 1,25e 15,13sa',
      mutant: '32,7w2 32,28n 16,29n 14,26w2 1,16s 2,22n2 17,7w 15,19w 17,12s3',
      dog: '32,14w 31,29n2 3,14s 1,19s',
      officer: '16,10s2',
    },
    music: 'drip',
    par: 50,
    ceiling: '#242c2c',
    ground: '#687468',
  },
  {
    name: ['Приёмный покой', 'The Wards'],
    rows: `
ZZZZZZZZΓZZZZZZZZZZZZZΓZZZZZZZZZZZZZΔZZZZZZZZZ
ZZZZZ..qZ..cZZ...ZZ.......ZZjj.ZZd....1dZZZZZZ
ZZZZZ..yZ..yΓZ...ZZ.......+.j..ZΔ.......ZZZZZZ
ZZZZΓ.......ZZ...ZΓ.y..y..ZZ...ZZ...y...Z...cZ
ZZZZZy......+....ZZ.......ΓZ....+.......Γ...qZ
ZZZZZ...Zy.yZZ...ZZ.......ZZ...ZZ.......Z..gqZ
ZZZZZ...Z...ZZ...ZZf......ZZ...ZZd....hdZZZZZZ
ZZZZZZZZΓZZZZZ...ZZZZZΓZZZZZ...ZZZZZΔZZZZZZZZZ
ZZZZZZZZΓZZZZZ...ZZZZZΔZZZZZ...ZZZZZΓZZZZZZZZZ
ZZZZZ..cZ..yZZ...ZZ......fZZ...ZZhyyZcjqZZZZZZ
Z...Z..yZ...ZZ'..ZZ.......ZZ.'.ZZ...Z...ZZZZZZ
Zq..Γ...y...ΓZ...ZΔc..k...ΔZ...ZΓ.......ΓZZZZZ
Zqf.Z.......ZZ...ZZ.......ZZ...ZZ.......ZZZZZZ
ZZZZZ......yZZ...ZZ.......ZZ...ZZy......ZZZZZZ
ZZZZZsy.....ZZ...ZZ.......ZZ...ZZ.....yyZZZZZZ
ZZZZZZΓZ+ZΓZZZ...ZZZΔZ+ZΔZZZ...ZZZΓZ+ZΓZZZZZZZ
ZZZZZZZZ.ZZZZZ...ZZZZZ.ZZZZZ...ZZZZZ.ZZZZZZZZZ
ZZZZZ...................................ZZZZZZ
ZZZZZ...................................ZZZZZZ
ZZZZZ...................................ZZZZZZ
ZZZZZZZZZZZZZZZ<ZZZZZZZZZ.ZZZZZZZZZZ+ZZZZZZZZZ
ZZZZΩΩΩΩΩΩΩΩΩWW.WWZZZΔZZZ+ZZΔZZZYYXY.YXYYZZZZZ
ZZZZΩ.......ΩW...WZe..........eZYdxx....YZZZZZ
ZZZZΩ.......ΩW...WZ............ZYdcx....Z..rhZ
ZZZZ!...'....+...WΔ.....k......ΔX.......Γ....Z
ZZZZΩ.......ΩW...WZ...........cZY......dZ...hZ
ZZZZΩ.......ΩW..cWZe.........feZY.d....fYZZZZZ
ZZZZΩΩΩΩΩΩΩΩΩWXWWWZZZZΔZZZZΔZZZZYYYYXYYYYZZZZZ
ZZZZZZZZZZZZWj.cWZZZZZZZZZZZZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZWq.jWZZZZZZZZZZZZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZWWWWWZZZZZZZZZZZZZZZZZZZZZZZZZZZZZ`,
    start: '30,24 w',
    push: '40,4 40,24 14,27 4,11',
    actors: {
      guard: '6,18ep 15,8sp 30,1s 39,18w2 11,1s 24,1s 6,9s 10,9s 19,10s 33,10n2 39,26n 34,25n 39,22wa2',
      officer: '16,1s2 25,10s 16,25n',
      mutant:
        '30,7w3 6,6n 5,1s 5,6ea 20,5e 25,6na 19,1e2 37,2e 37,6n 33,2sa2 39,5w3 11,14wa 5,14e2 21,9s2 39,10s 33,14ea 37,9s3',
    },
    music: 'clinic',
    par: 80,
    ceiling: '#485458',
    ground: '#98a0a0',
  },
  {
    name: ['Котельная', 'The Boiler House'],
    rows: `
PPPYYYYYPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPYj.jYPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPYj.jYPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPYYWYWYYYΩΩΩWΩΩΩWΩΩΩWΩΩΩWΩΩΩWΩΩΩWΩΩΩYYYWYYY
PPPPY.....YΩ.........................ΩYf...cY
PPPPY.....YΩ.........................ΩYd....Y
PPPPW..'..WW....'....'....'....'.....WWd.'..W
PPPPY.....YΩ.........................ΩY.....Y
PPPPYc....Y!.........................ΩY.....Y
PPPPYd....YΩΩΩΩWΩΩΩΩWΩΩΩ.ΩΩΩWΩΩΩΩWΩΩΩΩY....dY
PPPPW..'..YPPPPRPPPPRPPP<PPPRPPPPRPPPPY..'..W
PPPPY.....WPc.......................fPW.....Y
PPPPY.....YR.........................RY.....Y
PPPPY....dYP.........................PY.....Y
PPPPY..'..+...^...^...^...^...^...^...+..'..Y
PPPPW.....YP.........................PY.....W
PPPPYh...dWR.........................RW.....Y
PPPPYd....YP........................cPY...d.Y
PPPPYYYWYYYPPPPRPPPRPPP...PPPRPPPRPPPPYYYWYYY
PPPPYY...YYWWWWXWWWXWWW...WWWXWWWXWWWWPPPPPPP
PPPPY....mYW.........................WPh..joP
PPPPY....qYX....'....'....'....'.....XP....jP
PPPPYc..qgYWs........................WP.....P
PPPPYYYYYYYWWWWXWWWXWWW...WWWXWWWXWWWWPP...PP
PPPPPPPYPPPPPPPYPPPPPPP...PPPYPPPPPPPPPPPQPPP
PPPPPb....PP........................cPPx....P
PPPPP.....YY...iv..i.v....vi...i...ifYY.....P
PPPPP.....PP.........................PP.....P
PPPPY..'...+...*.....*.....*.....*...+...'..Y
PPPPP.....PP.........................PP.....P
PPPPP.....PP...iv..i.v.i..vi...i...i.PPx...xP
Pjj.Pb....PP.........................PP.....P
Pj..Y..'..YPPPPYPPPPPPPP.PPPYPPPPPPPPPYx.'..P
Pj..Y.....PPPPPPPPPPPPPP+PPPPPPPPPPPPPP.....Y
PPPPP.....PPPPPPPPPPPb.....bPPPPPPPPPPP.....P
PPPPP....bPPPPPPPPPPP......cPPPPPPPPPPP.....P
PPPPP....cPPPPPPPPPPPb....sbPPPPPPPPPPPh...1P
PPPPPPPYPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPYPPP`,
    start: '24,36 n',
    push: '41,24 7,18 4,32 5,3',
    actors: {
      guard:
        '13,25s 34,26w 13,30np 19,31ea 36,31w2 5,35s 5,30e2 43,36w 39,31na 34,21wp 28,21w 14,11e 22,17ea 28,11s3 6,17na 6,11e2 43,16n',
      mutant: '20,25s2 14,21e 19,20e2 33,11w 12,17n2 7,4w 41,4s 43,11w2',
      dog: '9,36w 6,25e',
      officer: '43,25w2 34,5w2',
      ss: '35,17w 12,4e',
    },
    music: 'steel',
    par: 75,
    ceiling: '#3c2c24',
    ground: '#7c6458',
  },
  {
    name: ['Склад реактивов', 'The Chemical Store'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAKKKKKAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAKc.gKAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAK...KAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAK...KAAAAAAAA
AAAEAAAYYYWYYYWYYYYWYYYWYYYKKLNKKKAAAAAA
A...xcAY...d....d.........YKe..ceKAAAAAA
A.....AY..................YK.....KAAAAAA
E.....+....'....'....'....+...k..NAAAAAA
A.....AY..................YK.....KAAAAAA
Ax....AY.......d........dcYKe..feKAAAAAA
AAA+AAAYYWY+YYWYYYWYYYYWYYYKKK+KKKAAAAAA
AAA.AAAWWXW.WWYWWWXWWWWYWWWYYY.YYYAAAAAA
A....bAW..................WY....cYAAAAAA
A.....AW.ΦΦ..Φ...ΦΦ..ΦΦ...WY.....YΦΦΦΦΦA
B....bAW.....Φ.......ΦΦ...WY.....Φ..qrΦA
A.....BX.....d............YX.....K...cΦA
A..'..AW..................WY..'..Φ...cΦA
A.....AW.ΦΦ..ΦΦ..ΦΦ..Φqj..WY.....YΦΦΦΦΦA
B.....AW.....d.......ΦdfdhWY.....YAAAAAA
A.....BY........d..........+.....XΩ!ΩΩΩΩ
A.....AW..............d...WY.....YΩ....Ω
A..'..AW.Φ...ΦΦ..Φ...Φc...WY..'..YΩ....Ω
A.....AW.Φ.......Φ...Φ....XX.....YΩ.'..Ω
Bb....+...................WY.....<.....Ω
Ab...jAW..................WY.....YΩ....Ω
As..jjAW.................cWY.....YΩ....Ω
AAA+AAAWWWWYWWWWXWWW.WWYWWWYYY+YYYΩΩΩΩΩΩ
ΔΔΔ.ΔΔΔAAAAEAAAAEAAA+AAEAAAZZZ.ZZZAAAAAA
Δ....jΔAjj................AZ...ddZAAAAAA
Δ....jΔAcxxfxx.x..xx.x..x.AZ....dZAAAAAA
W..'...+.....*.x...*.x.....+....dΓAAAAAA
Δ.....ΔA..................AZd....ZAAAAAA
Δc..h1ΔA..................AZh...gZAAAAAA
ΔΔΔWΔΔΔAAAEAAAEAAAAEAAAEAAAZZZΓZZZAAAAAA
AAAAAAAAAAAAAAAAAAAAAA...AAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAA...AAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAc.gAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '1,7 e',
    push: '33,15 29,4 23,33',
    actors: {
      guard:
        '25,9w 20,6wp 14,5s 25,20w 22,25n 14,18na 8,17na 19,12w2 1,18n 2,25n2 29,9n 29,13sp 10,31e 21,28wa 16,32e 25,32wa2',
      mutant: '24,5w2 16,25n 8,25na 20,18wa2 8,21na3 32,25n 32,19w2 32,31n 28,32na 28,28e2 8,28e',
      officer: '25,13n 31,5w 1,31n2',
      ss: '19,22n3 32,8w2 5,31n',
      dog: '5,22w',
    },
    music: 'march',
    par: 80,
    ceiling: '#343428',
    ground: '#807c5c',
  },
  {
    name: ['Питомник', 'The Kennels'],
    rows: `
AAAAGGJGGGGGGGGGGGIGGGGGJGGGGGIGGGGGHGGGAAAA
AAAAGf...GG....GG,..cGGs;.qGG$g.cGGh.;.GAAAA
AAAAJ....G....qGI....IJ...jJI....IH....HAAAA
AAAAG;...J....zGG....GG;...GG....GG....GAAAA
AAAAG...;G..g.qGG.,..GG....GG....GG...;GAAAA
AAAAGGG+GGGGG+GGGGG+GGGGG+GGGGG+GGGGG+GGAAAA
AAAAGGG.GGHGG.GGHGG.GGHGG.GGHGG.GGHGG.GGAAAA
AAAAG..................................GAAAA
AAAAH..................................HAAAA
AAAAG..................................GAAAA
AAAAGGGHGGG....GGHGGGHGGGGHGG....GGHGGGGGGGG
AAAAGGIGGGH....GKKKLKKKKMKKKG....HGGJGGG.gqG
AAAAG....GG....GKw.......nwKH....GG.,q.J..jG
AAAAI....GG....HK.........cKG....GG...cJ..sG
AAAAG....+.....GL..........LG.....+....GGGGG
AAAAGc..zGG....GK..........KG....GG...fGAAAA
AAAAGGIGGGG....GK..*.k.*...KH....GGGJGGGAAAA
AAAAGGIGGGH....>...........KG....HGGJGGGAAAA
AAAAGs;..GG....GK..........KG....GG2.c$GAAAA
GGGGI....GG....GM..........MG....GJg...JAAAA
Gcm.G....+.....HK.........cKG....GG....GAAAA
G...I....GG....GKw.......1wKH....HG....GAAAA
Gc..GGIGGGH....GKKKLKKKKMKKKG....GGGG+GGAAAA
GGGGGGGHGGG....GGHGGGHGGGGHGG....GHGG.GGAAAA
AAAAG..................................GAAAA
AAAAH..................................HAAAA
AAAAG..................................GAAAA
AAAAGGG.GGHGG.GGHGG.GGHGG<GGHGG.GGHGG.GGAAAA
AAAAGGG+GGGGG+GGAAA+AAΩΩΩ.ΩΩGGG+GGGGG+GGAAAA
AAAAG....GG....GA....AΩ....ΩG....GG.,..GAAAA
AAAAI....IJ;...JE.'..EΩ.'..ΩG.....I...,IAAAA
AAAAG....GG....GA...cAΩ....ΩGj....J....GAAAA
AAAAGhz..GG...cGA...cAΩ....ΩGoj...Gf..cGAAAA
AAAAGGIGGGGGJGGGAAEAAAΩΩΩ!ΩΩGGGGGGGGIGGGAAAA`,
    start: '18,32 n',
    push: '9,3 34,31 4,21 39,12',
    actors: {
      guard: '33,8wp 27,8wp 6,7s 30,14e2 17,20na 38,19s 12,32n',
      mutant: '21,7s 12,10s2 20,1s 29,1s 32,2s2 36,1s 38,4wa 35,12sa 38,15w 7,21e2 35,18e 35,29ea 38,32na 36,32n2',
      officer: '38,7s3 23,12w 26,15w2',
      ss: '26,20w 17,13e3',
      dog: '5,2n 8,2s 17,2s2 24,1w 26,1s 23,1s2 5,12e 5,15e 5,18e 6,18s 5,31n 8,32n 5,32n2 7,32e3',
    },
    music: 'drip',
    par: 70,
    ceiling: '#242c2c',
    ground: '#687468',
  },
  {
    name: ['Ледник', 'The Cold Rooms'],
    rows: `
ZZZZZZΔZZZZZZZZZZZZZΔZZZZZZZZZZZZZΓZZZZZZZZZ
ZZZZd.h..dZZ...ZZe.......+....ZZc....qZZZZZZ
ZjjZ..y...ZZ...ZΔ........ZZ...ZZ......ZZZZZZ
Z..Γ......ΔZ...ZZ.......cΔZ...ZΓZZZZ..ZZZZZZ
ZjjZ......ZZ...ZZe.....ceZZ...ZZ......ΓZZZZZ
ZZZZ..y...ZZ...ZZZΔZZ+ZΔZZZ...ZZ......ZZZZZZ
ZZZZ......ZZ...ZZZΓZZ.ZΓZZZ...ZZ..ZZZ.ZZZZZZ
ZZZΔ......+....ZZ........ZZ....+......ZZ.gqZ
ZZZZ..y...ZZ...ZZ..i..i..ΓZ...ZZ......ZZ..qZ
ZZZZ......ZZ...ZZ........ZZ...ZZZZZZ..Z....Z
ZZZZ......ΔZ...ZΓ........ZZ...ZΓ2.....Δ....?
ZZZΔ..y...ZZ...ZZ..i..i..+....ZZ......Z....Z
ZZZZc.....ZZ...ZZ........ZZ...ZZ......ZZ...Z
ZZZZd..jjdZZ...ZZ........ZZ...ZZ......ZZ...Z
ZZZZZZΔZZZZZ...ZΓ..i..i..ZZ...ZZZZΓZZZZZZZZZ
ZZZZZZZZZZZZ...ZZ........ΓZ...ZZZZZZZZZZZZZZ
ZZZZ...........ZZ........ZZ...........ZZZZZZ
ZZZZ..'...'...'ZZ..i..i..ZZ...'...'...ZZZZZZ
ZZZZ...........ZZ........ZZ..........sZZZZZZ
ZZZZZZZZZZZZ...ZΓ........ΓZ...ZZZZZZZZZZZZZZ
ZZZZZZΓZZZZZ...ZZ..i..i..ZZ...ZZZZΔZZZZZZZZZ
ZZZZ...d..ZZ...ZZ........ZZ...ZZ..h...ZZZZZZ
ZZZZ......ΓZ...ZZ........ZZ...ZZ..t...ZZZZZZ
ZZZΓd.....ZZ....+..i..i..ZZ...ZΔ......Z...cZ
ZZZZZZ....+....ZZ........ΓZ...ZZ......Γ...cZ
ZZZZ......ZZ...ZΓ........ZZ...ZZ..t...Z..moZ
ZZZZ......ZZ...ZZ..i..i..ZZ...ZZ......ZZZZZZ
ZZZΓ......ΓZ...ZZf.c..jj.ZZ....+......ZZZZZZ
ZZZZZZ.dZZZZZ<ZZZZΓZZ>ZΓZZZ...ZZ..t...ZZZZZZ
ZZZZj.....ZΩΩ.ΩΩWWXWW.WXWWZ...ZZ......ΔZZZZZ
ZZZZq.....ZΩ...ΩW.......cWZ...ZΔ......ZZZZZZ
ZZZΓd.....ΓΩ.'.ΩX...'....XZ...ZZ..t...ZZZZZZ
ZZZZZZ..ZZZΩ...ΩW........WZ...ZZ......ZZZZZZ
ZZZZc....fZΩ...ΩW1......nWZf..ZZ.....cZZZZZZ
ZZZZZZΓZZZZΩΩ!ΩΩWWWWXWWWWWZZZZZZZZΔZZZZZZZZZ`,
    start: '20,1 s',
    push: '38,10 38,24 3,3',
    actors: {
      guard: '28,28np 27,33n 33,17wp2 6,1w',
      mutant:
        '37,17s 29,22w 29,15w2 19,27e 17,22e 17,15na 24,17n2 19,7ea3 4,12n 5,5ea 8,12n2 32,10na 33,2s 37,1sa2 9,33n 4,30n 4,33na 4,22n3 32,32n2',
      officer: '28,8w3 36,22s',
      ss: '23,23n 37,31w 17,32e 23,33w2',
    },
    music: 'clinic',
    par: 90,
    ceiling: '#5c7080',
    ground: '#a8bcc8',
  },
  {
    name: ['Чертёжные залы', 'The Drawing Office'],
    rows: `
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKKq.jKKKKKKKKh.cKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKKj.cKKKKKKKK..qKKKKKKKKKKKKKKKKK
KKKNKKKKKKKKKKNNKKΨΨAΨΨKKKLKKKNKKKΩΩΩΩΩΩΩKKKK
Ke...eKK........fKΨ...ΨK........cKΩ.....ΩKKKK
K.....NK.........KΨ...ΨK.........OΩ.....ΩKKKK
N.....KK.........KA...AO........gKΩ..'..ΩKKKK
K.....+...k.*.k..KΨ...ΨK..k.*.k..<......!KKKK
K.....KK.........KΨ.*.ΨK.........KΩ.....ΩKKKK
Ke..ceKK.........KΨ...ΨK.........KΩ.....ΩKKKK
KKKNKKKK.........+.....+.........KΩΩΩΩΩΩΩKKKK
OOOOOOON..k...k..KΨ...ΨK..k...k..NWWWXWWWKKKK
Ogq...OK....*....KΨ...ΨK....*....KWxx..nWKKKK
Oq.....K.........NA.*.AN.........KX....cXKKKK
Oc.....O.........KΨ...ΨK.........KW....xWKKKK
O......K........cKΨ...ΨK........hKW.....WKKKK
OOO.OOOKKKKKKKNKKKΨ...ΨKKKOKKKNKKKWWW.WWWKKKK
OOO+OOKOOOKOOOKOOOΨ...ΨΔΔΔWΔΔΔWΔΔΔWΔΔ+ΔΔΔKKKK
Of...............OA.*.AΔ...............cΔKKKK
O................KΨ...ΨW...........f....ΔKKKK
K..O..O..O..O....OΨ...ΨΔ...k...k...k....WKKKK
O..O..O..O..O....+.....+................ΔKKKK
O................OΨ...ΨΔ................ΔKKKK
O2...............OΨ...ΨΔ...............cΔKKKK
OOOOKOOOKOOOOKOOOOΨΨ+ΨΨΔΔΔΔWΔΔΔWΔΔΔΔWΔΔΔΔKKKK
KKKMKKKAAAADAAAADAAA.AAADAAAADAAAAKKKLKKK..cK
Kwh..wKA.........................AK.jjc.L..jK
Kq....KA..a...a...a...a...a...a..AK....fK.jqK
M..k...>...*.....*.....*.....*...+...t..LKKKK
K1....KA..a...a...a...a...a...a..AK.....KKKKK
Kwc..wKA......................c..AK....fKKKKK
KKKMKKKAAADAAADAAADAAADAAADAAADAAAKKKLKKKKKKK`,
    start: '1,6 e',
    push: '7,14 15,3 26,3 40,26',
    actors: {
      officer: '16,15n 15,11s2 30,15n 24,4s3 21,15n2 1,19e2 8,26e2 2,26s 2,30n',
      guard:
        '16,7w 10,14e 10,6wa 14,4s2 31,4s 26,8sa 25,15n2 20,20np 20,5w 10,20ea 1,23ea 5,18e 6,22ea3 11,30w 28,29np 39,29w 35,26s 35,30na2',
      ss: '32,10n 19,23n3 27,22s 35,23w3 32,26w 17,28e2 1,29e2',
      mutant: '39,21n 33,20s 38,18w2 39,15wa 35,13s2',
    },
    music: 'sneak',
    par: 85,
    ceiling: '#443c34',
    ground: '#8c7860',
  },
  {
    name: ['Чаны', 'The Vats'],
    rows: `
ΔΔΔWΔΔΔΓΓΓΓZΓΓΓZΓΓΓΓYYWYYΓΓΓΓZΓΓΓZΓΓΓΓΔΔΔWΔΔΔ
ΔcdqjhΔΓd.........dΓY...YΓd........cdΓΔ....cΔ
Δ....dWZc.........fΓY...YΓh.........jZW.....Δ
W.....ΔΓ...........ZY...YZ..........jΓΔ.....W
Δ....dΔΓ...........ΓW...WΓ...........ΓΔ.....Δ
Δ......+....ΓΓΓ....ΓY...YΓ....ΓΓΓ....+...k..Δ
Δ.....ΔΓ...........ΓY...YΓ...........ΓΔ.....Δ
W.....WZ...........ZY...YZ...........ZW.....W
Δ.....ΔΓ...........ΓX...XΓ...........ΓΔ.....Δ
Δ.....ΔΓd.........dΓY...YΓd.........dΓΔf....Δ
ΔΔYWYΔΔΓΓZΓΓ+ΓΓZΓΓΓΓY...YΓΓΓZΓΓΓ+ΓZΓΓΓΔΔΔWΔΔΔ
YY...YYYYXYY.YYYWYYYY...YYYXYYYY.YWYYYYYYYYYY
Y.....YYf...........................qYY.....Y
Y.....+.....'....'....'....'....'.....+.....Y
Y.....YY.............................YY.....Y
Y..'..YYYYWYY.YYYXYYY...YYYWYYY.YYXYYYY.....Y
Y.....YΓΓΓZΓΓ+ΓΓZΓΓΓY...YΓΓΓZΓΓ+ΓΓZΓΓΓY..'..Y
Y.....YΓd.........dΓY...YΓd.........dΓY.....Y
Y.....YZ...........ΓW...WΓ...........ZY.....Y
Y.....YΓ...........ZY...YZ...........ΓY.....Y
Y..'..YΓ...........ΓY...YΓ...........ΓY.....Y
Y......+....ΓΓΓ....ΓY...YΓ....ΓΓΓ....+...'..Y
Y.....YΓ...........ΓX...XΓ...........ΓY.....Y
Y.....YZ...........ZY...YZ...........ZY.....Y
Y.....YΓg.........cΓY...YΓ1.........cΓY.....Y
Y....cYΓd........sdΓY...YΓd.........dΓYc....Y
YYYYYYYΓΓΓZΓΓ.ΓΓZΓΓΓYY.YYΓΓΓZΓΓ.ΓΓZΓΓΓYYΓZΓYY
YYYYYYYAAAEAA+AAEAAAWW+WWΩΩΩΩΩΩ<ΩΩΩΩΩΩΓΓ...ΓΓ
Yrq...YA...........AW...W!...........ΩΓ.....Γ
Yq.....E.xx.x..xx..EX.'.XΩ.....'.....ΩΓ.....Γ
Yc.....Y.xx.xx.xx..AW...WΩ...........ΩΓj....Γ
Y......A.jj.....f.cAWc.cWΩ...........ΩΓog...Γ
YYYYYYYAAAAEAAAEAAAAWWXWWΩΩΩΩΩΩΩΩΩΩΩΩΩΓΓΓΓΓΓΓ`,
    start: '22,31 n',
    push: '7,30 41,26 3,10',
    actors: {
      guard: '22,4sp 29,13wp 8,8e 9,24e 5,24n 1,12ea2 41,24n 43,19n2 18,31n 8,28ea 12,31n2',
      mutant:
        '35,14e 10,12s 21,16s2 17,2w 9,1s 13,4sa 18,6w2 30,3w 27,1sa 36,3s 18,24w 14,24s 12,22na2 18,18w3 36,23n 28,24w 33,25na2 5,3sa 43,3w2 43,12s',
      ss: '16,12s 21,9s3 26,7e2 26,18e 42,7s',
      officer: '1,9n2 42,1s',
    },
    music: 'alarm',
    par: 85,
    ceiling: '#20301c',
    ground: '#5c7450',
  },
  {
    name: ['Операционная доктора', "The Doctor's Theatre"],
    rows: `
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZq.jZZZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZg.sZZZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZΓZΓZΔZZZZΓZZZΔZZZZZZZZZZ
Zcc..oZZc....qj...........ZZ...qrZ
Z.....ZZ.Δ....ΔΔ...ΔΔ...Δ.ZZ....gZ
Z.....ZΓcΔ..............Δ.ΓZ....hZ
Z.....ZZ..................ZZ.....Z
ZZ...ZZZ........*.........ZZZ...ZZ
ZZZΔZZZZ..................ZZZZΔZZZ
Z....hZZfΔΔ...ΔΔ...ΔΔ...ΔfΔZ....hZ
Z....yΓΔ...........ΔΔ.....ZZj....Z
Z.....ZZ..................ZZj....Z
Γ....yZZ..................ZΓd....Γ
Z.....+.........*.........ΓZ.....Z
Z.....ZZ.Δ....ΔΔ...ΔΔ...Δ.ZZ.....Z
Z.....ZZ.Δ....ΔΔ........Δ.ZZ.....Z
Γ.....ZZ..................ZΓ.....Γ
Z....yΓΓ..................ΔZd....Z
Z.....ZZ..................ZZ....dZ
Z.....ZZ.ΔΔ...ΔΔ*..ΔΔ...Δ.ZZ.....Z
Z....jZZ.ΔΔ................+.....Z
Γ...jjΓΔ..................ZZ.....Γ
Zc...yZZ..................ΓΓ.....Z
Zy....ZZ..................ZZd....Z
Zc...nZZd................dZZc..dcZ
ZZZΓZZZZZZΔZZZΓZZ.ZZZΔZZZZZZZZΓZZZ
YYYYYYYZZZΔZZZΔZZ+ZZZΔZZZZZYYYYYYY
Ydfdd.YZe...............ceZYx...hY
Yc....YZ.................cZY....xY
Y......+..................+.....cY
Yc....YZe...............heZY.x..cY
YYYYYYYZZZΔZZZΔZZZZΔZZZΔZZZYYYYYYY`,
    start: '16,31 n',
    push: '3,9 30,9 12,3',
    actors: {
      vorschak: '24,4s',
      mutant: '3,25n 2,18n 5,12sa 1,10s2 32,10s 28,25na 32,15s2 28,10s3 1,30n 32,31n2',
      guard: '1,29e2 31,28w',
    },
    music: 'boss',
    par: 75,
    ceiling: '#485458',
    ground: '#98a0a0',
  },
  {
    name: ['Кунсткамера', 'The Cabinet of Curiosities'],
    rows: `
SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSS.qqSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSS..fSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSS...SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSTSUSSSSTSSSSUUUVUUUUSSSTSSSSΘΘΘΛΘΘΘΘSSSSSSS
Su....SS....jjSU......US......SΘ.....gΘSSSSSSS
S.....SS.....jSU......US......SΘ;....;ΘSSSSSSS
T.....+.......+.......+.......+...z..;ΛSSSSSSS
S....cSS......SU.....qUS....jjSΘ......ΘΘΘΘΘSSS
Su..fuSS......SU.....qUS....jjSΘ;.;..fΘj.jΘSSS
SSSTSSSSSTS+SSSUUVU+UUUSSTS+SSSΘΘΛΘ+ΘΘΘj.jΘSSS
SSSTSSSUUVU.UUUOOKO.OOOGGJG.GGGSSTS.SSSΘΛΘΛΘΘΘ
S..ucuSUp....pUOu....uOG......GSe....eSΘ.....Θ
Sh....TV......VK......+.....z.JT......TΛ;....Θ
Tu....SU..%...UO..k...OG......GS..%...SΘ.....Λ
S.....+.......UO......KJ......+.j.....+......Θ
S.....SUqq....+.......OGgz..z.GSjj....SΘ.....Θ
S....uSUp....pUOu...ruOGgc....GSe....eSΘ;;;.oΘ
SSS.SSSUUVU+UUUOOOKOOOOGGJG+GGGSSSTSSSSΘΘΘΛΘΘΘ
UUU+UUUSSTS.SSSGGGIGGGGUUVU.UUUSSSTSSSSΩΩΩΩΩΩΩ
U.&...US......SG.$..cGU......USa...haSΩ.....Ω
U.....VT.u..u.TI......IV.¦..¦.VT......TΩ.....Ω
V.....US......SG$..,..GU......US......SΩ..'..Ω
U.....+.......+.......+......q+.......+......!
U&..cqUS.u..u.SG......GU.¦..¦qUS......SΩ.....Ω
U...&qUS...fjjSG...,,gGU.....qUSa....aSΩ.....Ω
UUUVUUUSSTS.SSSGGIG.GGGUUVU.UUUSSTS.SSSΩΩΩΩΩΩΩ
SUj.cUSΘΘΛΘ+ΘΘΘZZZZ+ZZZSSTS+SSSOOKO+OOOSSSSSSS
SUq.jUSΘ;.....ΘZggd...ZS......SOe....eOSSSSSSS
SUUUUUSΘ;.....ΘZd.....ZS......SOc.....OSSSSSSS
SSSSSSSΛ.....;ΛZ......ZTj&..&.TK......KSSSSSSS
SSSSSSSΘ......ΘZ......ZSjj....SO.....nOSSSSSSS
SSSSSSSΘr;...cΘZ..d.d.ZSjj....SOe....eOSSSSSSS
SSSSSSSΘΘΘΛΘΘΘΘZZZZZZZZSSSTSSSSOOOKOOOOSSSSSSS`,
    start: '1,7 e',
    push: '5,4 40,11 3,26',
    actors: {
      mutant:
        '8,5sa 16,5sa2 32,9na 37,6wa 12,17n 9,12ea2 28,12wa 24,17na 29,16na2 32,16n 37,16n2 44,12wa 9,25na 13,25n 17,25na 21,20wa2 29,20wa 13,32na 8,28ea 16,30e 21,32na',
      guard: '21,9w 1,13e 2,25n2',
      ss: '28,5w 24,24n 37,22w 34,25n2 24,32n2',
      officer: '21,16n 37,31n',
    },
    music: 'ghosts',
    par: 90,
    ceiling: '#3c2444',
    ground: '#84708c',
  },
];
