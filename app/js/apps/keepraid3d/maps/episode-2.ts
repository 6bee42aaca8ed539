import type { EpisodeMap } from '../rules/level.ts';

/** The laboratories under the hill, where the doctor brews soldiers. */
export const episode2: EpisodeMap = [
  {
    name: ['Сточный канал', 'The Drains'],
    rows: `
EEEEEEEEEEEEEEBEEEEEEEBEEEEEEEEBEEEEEEE
Eb...bEE..~..........................gE
E....cEE..............~...............E
E.....+..~..~......~..................E
E....cEE..............................E
Eb...bEE..............................E
EEEEEEEEEEEEEEBEEEEEEEBEEEEEEEBEE.....E
YYYYYYYΩΩΩΩΩΩΩΩΩZZΓZZZEEEEEEEEEEE.....E
Yhc..gYΩ.......ΩZc.jqZEEEEEEEEEEE.....B
Y.....YΩ.......ΩZ....ZEEEEEEEEEEE...~.E
Y.....Y!...'....+....ZEEEEEEEEEEE.....E
Y.....YΩ.......ΩZ....ΓEEEEEEEEEEE.....E
Y.....YΩ.......ΩZ....ZEEEEEEEEEEB.....E
YY...YYΩΩΩΩΩΩΩΩΩZ....ZEEEEEEEEEEE.....E
EEEYEEEEEEEEEEEEΓf...ZEEEEEEEEEEE.....E
Egj.c.EEEEEEEEEEZd...ZE.....;c;EE.~.~.E
Ej..isEEEEEEEEEEZ....ΓE......jqqE.....B
Ej....EEEEEEEEEEZ....ZE.........E.....E
B.....BEEEEEEEEEΓ....ZE........jE.~...E
E..'..EEEEEEEEEEZ....ZE........EEc...sE
E...i.EEEEEEEEEEZ....E.........EEE...EE
E.....EZZZΓZZZΓZZ....E.........EEE...EE
B.....BZ.....d.......E;........EE.....E
E.....EΓ......'......ZE........EE.....E
E..'i.EZ.............ZE........EY~.'.bY
E....~EZ.............ΓE........EE.....E
E..~..+..............ZE........EE~....E
B~..~.EZ..........d..ZE.......mEEb....E
E...~.EZZZΓZZZΓZZZΓZZZEEEEEEEEEEE..'..Y
E..'..BYYYYWYYYWYYYWYYYWYYYWYYYYY.~...E
E.....EYd.~cdh.................YE.....E
B.....EYd............~.........YE.....E
E.~~...+...'....'....'....'...~.+..'..Y
E.....EY.......................YE....qE
E.....EYq~...................~.YEf...~E
EEEBEEEYYYYWYYYWYYYWYYYWYYYWYYYYEEEYEEE`,
    start: '1,3 e',
    push: '21,21 3,14 32,17',
    actors: {
      guard: '34,17n 36,11sp 37,2w 23,5n 37,29n 37,23wa 11,34w 30,30sa 10,31ep 5,16s 17,8sa',
      mutant: '31,4w2 33,33e 15,30e 21,30s2 1,34e 1,28e2 19,14w 19,20w 14,24e3',
      dog: '35,7s 33,28n2 1,16s 1,22s',
      officer: '20,26n2',
    },
    music: 'drip',
    par: 90,
    ceiling: '#242c2c',
    ground: '#687468',
  },
  {
    name: ['Приёмный покой', 'The Wards'],
    rows: `
ZZZZZZZΓZZZZZZZZZZZZZZΓZZZZZZZZZZZZZZΔZZZZZZZZZZ
ZZZZc..Z....ZZq..ZZ..f.....ZZ...ZZd....jqdZZZZZZ
ZZZZy..Zy...ΓZj..ZZ..y..y..ZZ...ZΔ.......hZZZZZZ
ZZZZ........ZZ...ZZ........+....ZZ........Z..gqZ
ZZZΓ........+....ZΓ........ZZ....+...y....Γ...qZ
ZZZZ........ZZ...ZZ..y..y..ΓZ...ZZ........Z...cZ
ZZZZ...Zy...ΓZ...ZZ........ZZ...ZΔ........ZZZZZZ
ZZZZ..yZ...yZZ...ZZ........ZZ...ZZd.....1dZZZZZZ
ZZZZZZZΓZZZZZZ...ZZZZZΓZZZZZZ...ZZZZZΔZZZZZZZZZZ
ZZZZZZZΓZZZZZZ...ZZZZZΔZZZZZZ...ZZZZZΓZZZZZZZZZZ
ZZZZ.yjZc.ysZZ...ZZc......fZZ...ZZc..Z....ZZZZZZ
ZZZZ..jZy...ZZ...ZZ........ZZ...ZZy..Z....ZZZZZZ
ZcqZ........ZZ...ZZ........ZZ...ZZ...y....ZZZZZZ
Z..Γ........ΓZ...ZΔ...k....ΔZ...ZΓ........ΓZZZZZ
Zh.Z.......yZZ...ZZ........ZZ...ZZy......yZZZZZZ
ZZZZ...Z....ZZ...ZZ........ZZ...ZZ...Z...yZZZZZZ
ZZZZ...Z.y..ZZ...ZZ........ZZ...ZZh..Z....ZZZZZZ
ZZZZZΓZZ+ZΓZZZ...ZZZΔZZ+ZΔZZZ...ZZZΓZZ+ZΓZZZZZZZ
ZZZZZZZZ.ZZZZZ...ZZZZZZ.ZZZZZ...ZZZZZZ.ZZZZZZZZZ
ZZZZ......................................ZZZZZZ
ZZZZ......................................ZZZZZZ
ZZZZ......................................ZZZZZZ
ZZZZZZZZZZZZZZZ<ZZZZZZZZZ.ZZZZZZZZZZZZ+ZZZZZZZZZ
ZZZΩΩΩΩΩΩΩΩΩΩWW.WWZZZΔZZZ+ZZΔZZZZYYXYY.YXYYZZZZZ
ZZZΩ........ΩW...WZe...........eZY..dx.xdcYZZZZZ
ZZZΩ........ΩW...WZ............fZY.....x..YZZZZZ
ZZZΩ...'....ΩW...WΔ......k......ΔX.......dZr..hZ
ZZZ!.........+...WZ.............ZYd.......Z....Z
ZZZΩ........ΩW..jWZ............cZYf.......Z...hZ
ZZZΩ........ΩWc.qWZe...........eZY........YZZZZZ
ZZZΩΩΩΩΩΩΩΩΩΩWWWWWZZZΔZZZΔZZZΔZZZYYYYXYYYYYZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZ..qZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZh.cZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZ`,
    start: '31,26 w',
    push: '42,4 42,27 3,13 29,30',
    actors: {
      guard: '15,9sp 30,2sp 4,19e 31,8s2 10,6n 25,7w 8,10s 4,11s 19,13e 41,11w2 34,29n 41,29n 41,24wa2',
      officer: '16,2s2 26,10s 14,28n',
      mutant:
        '14,15e3 4,1e 4,7n 6,1ea 20,6w 24,1sa 19,1e2 41,5w 38,1w 35,6na2 39,7w3 6,16ea 11,10s2 22,10w2 34,16e 36,11sa 34,10s3',
    },
    music: 'clinic',
    par: 120,
    ceiling: '#485458',
    ground: '#98a0a0',
  },
  {
    name: ['Котельная', 'The Boiler House'],
    rows: `
PPPYYYWYYYYΩΩΩΩWΩΩΩWΩΩΩWΩΩΩΩWΩΩΩWΩΩΩWΩΩΩΩYYYWYYYYPPPP
PPPYh....cYΩ............................ΩY..fd.cYPPPP
PPPY......YΩ............................ΩY......YPPPP
PPPY......YW...'....'....'....'....'....WY......YPPPP
PPPW..'...WΩ............................ΩW..'...WPPPP
PPPY......YΩ............................ΩY......YPPPP
PPPY......Y!............................ΩY......YPPPP
PPPY......YΩΩΩWΩΩΩWΩΩΩΩWΩΩ.ΩΩWΩΩΩWΩΩΩWΩΩΩYd.....YPPPP
PPPW..'...YPPPRPPPRPPPPRPP<PPRPPPRPPPRPPPYd.'...WYYYY
PPPY......WPf..........................cPW......Yc.cY
PPPY.....dYR............................RY......W...Y
PPPY......YP............................PY......Y..cY
PPPYd.'...YP...^...^...^...^...^...^....PY..'...YYYYY
PPPW......+..............................+......WPPPP
PPPY......YP............................PYd.....YPPPP
PPPY.....dWRj...........................RW......YPPPP
PPPYd....gYPq..........................cPY......YPPPP
PPPYYYYYYYYPPPRPPPRPPPRPP...PPPRPPPPRPPPPYYYWYYYYPPPP
PPPYYY...YYWWWXWWWXWWWXWW...WWWXWWWWXWWWWPPPPPPPPPPPP
PPPY......YWs...........................WPh...joPPPPP
PPPY......YX...'....'....'....'....'....XP.....jPPPPP
PPPY.....qYW...........................jWP......PPPPP
PPPYc..mqgYW..........................jjWP......PPPPP
PPPYYYYYYYYWWWXWWWXWWWXWW...WWWXWWWWXWWWWPPP...PPPPPP
PPPPPPYPPPPPPPYPPPPPPPYPP...PPPPPPPPYPPPPPPPYPPPPPPPP
PPPP......PP............................PPh.x..1PPPPP
PjjP......YYci.vfi..vi.......iv..i.v.i..YYx....xPPPPP
P..Y..'...PP............................PP..'...YPPPP
PhcP......PP....*.....*.....*.....*.....PP......PPPPP
PPPP.......+............................+.......PPPPP
PPPP......PP.i...i...i...i...i...i...i..PP......PPPPP
PPPY..'...PP...v....v....v....v....v....PP..'...YPPPP
PPPP......YP............................PY......PPPPP
PPPP......PPPPYPPPPPPPPYPP.PPPPPPYPPPPPPPP......PPPPP
PPPP......PPPPPPPPPPPPPPPP+PPPPPPPPPPPPPPP......PPPPP
PPPP..'...PPPPPPPPPPPPb......bPPPPPPPPPPPP..'...PPPPP
PPPYb....bYPPPPPPPPPPP.......cPPPPPPPPPPPYx.....YPPPP
PPPP.....bPPPPPPPPPPPP........PPPPPPPPPPPP......PPPPP
PPPP.....cPPPPPPPPPPPPb.....sbPPPPPPPPPPPP......PPPPP
PPPPPPYPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPYPPPPPPPP`,
    start: '25,38 n',
    push: '45,24 7,17 3,27 48,10',
    actors: {
      guard:
        '12,27e 37,27w 19,27ep 30,25sa 39,32w2 4,34n 5,38n2 46,37w 42,25sa 13,20ep 19,19s 12,12e 27,13sa 16,16n3 9,11sa 4,8s2 42,5s',
      mutant: '13,32n2 39,19s 33,20w2 37,10e 38,16w2 4,1s 45,2s 47,6s2',
      dog: '9,38n 4,25e',
      officer: '47,30s2 39,3s2',
      ss: '19,10e 16,1e',
    },
    music: 'steel',
    par: 120,
    ceiling: '#3c2c24',
    ground: '#7c6458',
  },
  {
    name: ['Склад реактивов', 'The Chemical Store'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAKKKKKAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAKg.cKAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAK...KAAAAAAAAAAA
AAAAAAEAAAAYYYWYYYWYYYWYYYYWYYYWYYYKKKNKKKKAAAAAAA
AAAA..x.xcAY....d.................YK...jjeKAAAAAAA
AAAA......EWd.....................WN.....cKAAAAAAA
AAAE......AYd..'....'....'....'...YK..k...NAAAAAAA
AAAA......+.......................+.......KAAAAAAA
AAAA......AYd.....................YK.....fKAAAAAAA
AAAA......AY.....................cYKe....eKAAAAAAA
AAAAAEA+AAAYYWYY+YYWYYYWYYYWYYYWYYYKKNK+KKKAAAAAAA
AAAAABA.AAAWWXWW.WWYWWWXWWWYWWWXWWWYYXY.YYYAAAAAAA
AAAA.....bAW......................WY.....jYAAAAAAA
AAAA......AW.ΦΦ..ΦΦ..Φ...ΦΦ..ΦΦ...WY.....jYΦΦΦΦΦAA
AAAA..'...AW.........Φ...ΦΦ..ΦΦ...WY..'...Φ..qrΦAA
AAAB......BY......................YX......Φ...cΦAA
AAAA......AW................d.....WY......Φ...cΦAA
AAAA......AW.ΦΦ..ΦΦ..Φ...Φ...ΦΦ...WY......YΦΦΦΦΦAA
AAAA......AW.ΦΦ......Φ...Φ........WY......YAAAAAAA
AAAB..'...AW......................WY..'...YAAAAAAA
AqgA......BX.......................+......XΩΩΩΩΩΩΩ
A..B......AW.Φ...Φ...ΦΦ..ΦΦ..ΦΦ...WY......YΩ.....Ω
AjsA.....bAW.Φd..Φ...ΦΦ......ΦΦ...WY......YΩ.....Ω
AAAA.....bAW............d.........WY......YΩ.....Ω
AAAB..'...+.......d...............XX..'...<...'..!
AAAA......AW.ΦΦ.dΦ..dΦΦ..ΦΦ..ΦΦ...WY......YΩ.....Ω
AAAA......BY.ΦΦ.fΦ................WY......XΩ.....Ω
AAAAs...qbAWcg...h...............cWY.....cYΩ.....Ω
AAAAABA+AAAWWWWYWWWXWWWYWWW.WWXWWWWYYXY+YYYΩΩΩΩΩΩΩ
AAAΔΔWΔ.ΔΔΔAAAAEAAAEAAAEAAA+AAEAAAAZZΓZ.ZZZAAAAAAA
AAAΔ......ΔAc.....................AZh.d...ZAAAAAAA
AAAΔ......WE.x..x..xx.xx.xx.x..x..EΓd.....ZAAAAAAA
AAAW..'...ΔA.x..x.....*.....x..x..AZ......ΓAAAAAAA
AAAΔ.......+.......................+.....dZAAAAAAA
AAAΔ......ΔA.x..xx.xx.x..xx.xx.xx.AZ.....dZAAAAAAA
AAAΔ1hq..cΔA.f...q................AZ..d...ZAAAAAAA
AAAΔΔΔWΔΔΔΔAAAEAAAEAAAEAAAAEAAAEAAAZZZΓZZZZAAAAAAA`,
    start: '4,6 e',
    push: '42,15 3,21 36,3',
    actors: {
      guard:
        '31,5w 25,5wp 33,9w 31,26w 23,27n 12,22na 26,18wa 27,23n2 9,26n 4,18n2 40,9w 40,26np 12,31n 33,34wa 17,35w 19,30ea2',
      mutant: '28,9n2 33,19n 17,27na 20,17na2 12,13ea3 41,13n 41,19w2 37,35n 41,31wa 36,30e2 23,33e',
      officer: '32,12e 40,5e 4,35n2',
      ss: '31,22w3 41,7w2 9,35n',
      dog: '4,27n',
    },
    music: 'march',
    par: 120,
    ceiling: '#343428',
    ground: '#807c5c',
  },
  {
    name: ['Питомник', 'The Kennels'],
    rows: `
AAAAGGGJGGGGGGGGGGGGGIGGGGGGJGGGGGGIGGGGGGHGGG
AAAAGf....GG.....GG....cGGsjj.;GGg...cGGh....G
AAAAG....;G......GG,....GG.....GG.....GG;...;G
AAAAJ.....J......GI.....IJ.....JI.....IH.....H
AAAAG.....G....gqGG.....GG....;GG$....GG.....G
AAAAG;....GG...zqGG....,GG.....GG.....GG.....G
AAAAGGG+GGGGGG+GGGGGG+GGGGGG+GGGGGG+GGGGGG+GGG
AAAAGGG.GGHGGG.GGHGGG.GGHGGG.GGHGGG.GGHGGG.GGG
AAAAG........................................G
AAAAH........................................H
AAAAG........................................G
AAAAGGGGHGGG.....GGGHGGGHGGGGHGGG.....GGGHGGGG
AAAAGGGIGGGH.....GKKKKLKKKKMKKKKG.....HGGGJGGG
AAAAGc....GG.....GKw.........cwKG.....GG...,cG
GGGGGz....GG.....HK...........cKH.....GG.....G
G...I.....+......GL............KG......+.....J
Gq..I.....GG.....GK............LG.....GG.....G
Gqf.G.....GG.....GK............KG.....GG...qfG
GGGGGGGIGGGH*....GK...*.k.*....KH...*.GGGGJGGG
AAAAGGGIGGGG.....>.............KG.....HGGGJGGG
AAAAG...;.GG.....GK............KG.....GG2...cG
AAAAG.....GG.....GK............MG.....GG.....G
AAAAI.....+......GM............KG.....GJ.....J
AAAAG.....GG.....HK...........nKH.....HG.....G
AAAAGs....GH.....GKw.........1wKG.....GG....$G
AAAAGGGIGGGG.....GKKKKLKKKKMKKKKG.....GGGG+GGG
AAAAGGGGHGGG.....GGGHGGGHGGGGHGGG.....GHGG.GGG
AAAAG........................................G
AAAAH........................................H
AAAAG........................................G
AAAAGGG.GGHGGG.GGHGGG.GGHGGG<GGHGGG.GGHGGG.GGG
AGGGGGG+GGGGGG+GGGAAA+AAAΩΩΩ.ΩΩΩGGG+GGGGGG+GGG
AGh.G.....GG....;GA.....AΩ.....ΩG.....GG,....G
AG..I.....GG.....GA.....AΩ.....ΩG......G....,G
AGgjI.....IJ.....JE..'.cEΩ..'..ΩG......J.....I
AGGGG.....GG.....GA.....AΩ.....ΩGj.....G.....G
AAAAGz...hGGc....GA....cAΩ.....ΩGoj...GGc...fG
AAAAGGGIGGGGGGJGGGAAAEAAAΩΩΩ!ΩΩΩGGGGGGGGGGIGGG`,
    start: '21,36 n',
    push: '10,3 39,34 4,33 4,16',
    actors: {
      guard: '37,10wp 25,9wp 6,10s 19,8s2 19,23na 40,20s 16,35w',
      mutant: '31,10n 43,10n2 20,1s 33,2n 37,2w2 40,3s 44,1sa 44,13wa 41,17n 6,24n2 44,21w 40,33ea 44,32wa 43,36n2',
      officer: '13,9s3 28,15s 26,24w2',
      ss: '29,21w 22,15n3',
      dog: '6,1e 9,5w 23,1s2 30,1s 26,1e 27,1s2 5,17e 6,13e 6,20w 5,20e 9,35w 5,34n 8,36n2 7,36n3',
    },
    music: 'drip',
    par: 105,
    ceiling: '#242c2c',
    ground: '#687468',
  },
  {
    name: ['Ледник', 'The Cold Rooms'],
    rows: `
ZZZZΔZZZZZZZZZZZZZΔZZZΔZZZZZZZZZZZZZΓZZZZZZZZZZ
Zdc....dZZ....ZZe.......eZZ....ZZ......2ZZZZZZZ
Z.......ZZ....ZZ.........+.....ZZ.......ZZZZZZZ
Zhy..y..ZZ....ZΔ.........ZZ....ZZZZZZZ..ΓZZZZZZ
Δ.......ΔZ....ZZ........cΔZ....ZΓ.......ZZZZZZZ
Z.......ZZ....ZZe......ceZZ....ZZ.......ZZZZZZZ
Z.y..y..ZZ....ZZZΔZZ+ZΔZZZZ....ZZ..ZZZZ.ZZZZZZZ
Z.......ZZ....ZZZΓZZ.ZΓZZZZ....ZZ.......ZZZZZZZ
Δ.......+.....ZZ.........ZZ.....+.......ΓZ..qqZ
Z.y..y..ZZ....ZZ.i.....i.ΓZ....ZZZZZZZ..ZZ...gZ
Z.......ZZ....ZZ.........ZZ....ZZ.......ZZ....Z
Z.......ZZ....ZΓ.........ZZ....ZZ.......Z.....Z
Δ.y..y..ΔZ....ZZ.i..i....+.....ZΓ..ZZZZ.Δ.....?
Z.......ZZ....ZZ.........ZZ....ZZ.......Z.....Z
Z.......ZZ....ZZ.........ZZ....ZZ.......ZZ....Z
Zd.....dZZ....ZΓ.i..i..i.ZZ....ZZc......ZZ....Z
ZZZZΔZZZZZ....ZZ.........ΓZ....ZZZZZΓZZZZZZZZZZ
ZZZZZZZZZZ....ZZ.........ZZ....ZZZZZZZZZZZZZZZZ
Z.............ZZ.i..i..i.ZZ............fZZZZZZZ
Z...'...'...'.ZΓ.........ZZ.'...'...'...ZZZZZZZ
Z.............ZZ.........ΓZ.............ZZZZZZZ
Z.............ZZ.i..i..i.ZZ.............ZZZZZZZ
ZZZZZZZZZZ....ZZ.........ZZ....ZZZZZZZZZZZZZZZZ
ZZZZΓZZZZZ....ZΓ.........ZZ....ZZZZZΔZZZZZZZZZZ
Z......dZZ....ZZ.i..i..ifΓZ....ZZ......cZZZZZZZ
Z.......ΓZ....ZZ.........ZZ....ZZ.......ΔZZZZZZ
Z.......ZZ....ZZ.........ZZ....ZZ.t..t..ZZZZZZZ
ΓZZ...ZZZZ.....+....i..i.ZZ....ZΔ.......Z...cZZ
Z.......+.....ZZ.........ΓZ....ZZ.......Γ...cZZ
Z.......ZZ....ZΓ.........ZZ....ZZ.t..t..Zm..oZZ
Z.......ZZ....ZZ.i.....i.ZZ....ZZ.......ZZZZZZZ
ΓZZ...ZZΓZ....ZZ.......c.ZZ.....+.......ZZZZZZZ
Zfd.....ZZZZ<ZZZZΓZZ>ZΓZZZZ....ZZ.t..t..ΔZZZZZZ
Z.......ZΩΩΩ.ΩΩWWXWW.WXWWWZ....ZZ.......ZZZZZZZ
Z.......ZΩ....ΩW.........WZ....ZZ.......ZZZZZZZ
ΓZZ...ZZZΩ....ΩW.........WZ....ZΔ.t..t..ZZZZZZZ
Zdd....cΓΩ.'..ΩXj...'....XZ....ZZ.......ΔZZZZZZ
Z......jZΩ....ΩWj........WZ....ZZ.....j.ZZZZZZZ
Z......jZΩ....ΩW1.c.....nWZs...ZZ....jjhZZZZZZZ
ZZZZΓZZZZΩΩΩ!ΩΩWWWXWWWXWWWZZZZZZZZZZΔZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZ...ZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZj..ZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZjjjZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZ`,
    start: '20,1 s',
    push: '40,12 40,28 29,39',
    actors: {
      guard: '28,31np 31,21e 29,27np2 1,11e',
      mutant:
        '30,37n 37,20s 28,16n2 18,28n 24,31n 16,12na 17,22n2 24,15na3 2,2s 7,14na 7,2w2 39,15na 34,2e 33,15na2 7,37w 1,33n 6,24sa 2,38w3 39,31n2',
      officer: '29,34e3 38,37n',
      ss: '24,25n 39,24s 17,38n 24,38n2',
    },
    music: 'clinic',
    par: 165,
    ceiling: '#5c7080',
    ground: '#a8bcc8',
  },
  {
    name: ['Чертёжные залы', 'The Drawing Office'],
    rows: `
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKgj.KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKh..KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKK...KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKNKKKKKKKKKKNKNKKKKΨΨAΨΨΨKKKKNKKKOKKKKΩΩΩΩΩΩΩΩKKK
Ke....eKK...........KΨ....ΨK..........hKΩ......ΩKKK
K......NK...........KΨ....ΨK...........OΩ......ΩKKK
K......KK...k...k...KΨ....ΨK...k...k...KΩ......ΩKKK
N......+............KA.*..AN...........<...'...!KKK
K......KK.....*.....KΨ....ΨK.....*.....KΩ......ΩKKK
K......NK...........KΨ....ΨK...........KΩ......ΩKKK
Ke...ceKN...k...k...KΨ....ΨK...k...k...NΩ......ΩKKK
KKKNKKKKK...........+......+...........KΩΩΩΩΩΩΩΩWWW
OOOOOOOOK...........KΨ.*..ΨK...........KWWWXWWWWgqW
Ogq....OK.....*.....KΨ....ΨK.....*.....KWjj....W..W
Oq......K...k...k...NΨ....ΨO...k...k...KWj....cWsjW
Oc......O...........KA....AK...........OXn....xXWWW
O.......K...........KΨ....ΨK...........KWx.....WKKK
O......OK.........fcKΨ.*..ΨK..........cKW.....xWKKK
OOOO.OOOKKKKKKKKNKKKKΨ....ΨKKKKNKKKOKKKKWWXW.WWWKKK
OOKO+OOOKOOOKOOOKOOOOA....AΔΔΔΔWΔΔΔWΔΔΔΔWΔΔΔ+ΔΔΔKKK
O2..................OΨ....ΨΔ..................cΔKKK
O...................KΨ....ΨW...................ΔKKK
O..O.qO..O..O..O....OΨ.*..ΨΔ...................ΔKKK
K..O..O..O..O..O....+......+...k...k...k...k...WKKK
O..O..O..O..O..O....OΨ....ΨΔ...............f...ΔKKK
O...................KA....AW...................ΔKKK
Of..................OΨ....ΨΔ..................cΔKKK
OOOOKOOOKOOOKOOOKOOOOΨΨΨ+ΨΨΔΔΔΔWΔΔΔWΔΔΔWΔΔΔWΔΔΔΔKKK
KKKMKKKKAAAADAAADAAADAAA.AADAAADAAAADAAAKKKLKKKKKKK
Kwh...wKA..............................AKc....fKKKK
Kq.....MD..a...a...a...a...a...a...a...DL......KKKK
M..k...KA.....*.....*.....*.....*......AK..t...LKKK
K.......>..............................+.......KKKK
K1.....KA..a...a...a...a...a...a...a...AK......KKKK
Kwc...wKAc.............................AK.....fKKKK
KKKMKKKKAAADAAADAAADAAADAAAADAAADAAADAAAKKKLKLKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK...KKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK..jKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKhcjKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK`,
    start: '1,8 e',
    push: '8,16 47,14 45,36 14,4',
    actors: {
      officer: '18,18n 16,12s2 36,7e 32,13w3 25,5s2 11,27e2 9,31s2 3,30s 1,34e',
      guard:
        '12,17w 19,6w 9,5sa 18,15w2 36,18w 28,18na 38,14w2 23,25np 25,19w 1,27ea 7,21ea 1,21e 14,23ea3 13,35e 29,34np 45,31w 41,35n 41,31sa2',
      ss: '29,5s 25,11w3 38,27w 42,25w3 38,32w 35,35e2 1,31e2',
      mutant: '46,26n 43,21w 34,22s2 45,18wa 41,14s2',
    },
    music: 'sneak',
    par: 150,
    ceiling: '#443c34',
    ground: '#8c7860',
  },
  {
    name: ['Чаны', 'The Vats'],
    rows: `
ΔΔΔWΔΔΔΔΓΓΓZΓΓΓZΓΓΓZΓΓΓYYWYYYΓΓΓZΓΓΓZΓΓΓZΓΓΓΔΔΔWΔΔΔΔ
Δ...gdhΔΓd..........gdΓYf...YΓdc..........dΓΔ.....cΔ
Δ......ΔΓc...........fΓY....YΓh...........qΓΔ......Δ
Δd.....WZ.............ΓW....WΓ.............ZW......Δ
W......ΔΓ.............ZY....YZ.............ΓΔ......W
Δ.....dΔΓ....ΓΓΓΓΓ....ΓY....YΓ....ΓΓΓΓΓ....ΓΔ......Δ
Δ.......+....ΓΓΓΓΓ....ΓY....YΓ....ΓΓΓΓΓ....+...k...Δ
Δ......ΔΓ....ΓΓΓΓΓ....ΓX....XΓ....ΓΓΓΓΓ....ΓΔ......Δ
W......ΔΓ.............ZY....YZ.............ΓΔ......W
Δ......WZ.............ΓY....YΓ.............ZW......Δ
Δ......ΔΓ.............ΓY....YΓ.............ΓΔ......Δ
Δc.....ΔΓd...........dΓW....WΓd...........dΓΔ.....fΔ
ΔΔΔYYYΔΔΓΓΓZΓΓ+ΓΓΓZΓΓΓΓY....YΓΓΓΓZΓΓΓ+ΓΓZΓΓΓΔΔΔWΔΔΔΔ
YYY...YYYYYXYY.YYWYYYXYY....YYWYYYXYY.YYWYYYYYYYYYYY
Y......YY..................................YY......Y
Y......YY....'....'....'....'....'....'....YY......Y
Y..'...+....................................+......Y
Y......YY..................................YY..'...Y
Y......YYYYWYYY.YYYXYYYY....YYYWYYYY.YYXYYYYY......Y
Y......YΓΓΓZΓΓΓ+ΓΓZΓΓΓΓY....YΓΓΓZΓΓΓ+ΓΓZΓΓΓΓY......Y
Y......YΓd...........dΓX....XΓd...........dΓY......Y
Y..'...YΓ.............ΓY....YΓ.............ΓY......Y
Y......YZ.............ΓY....YΓ.............ZY..'...Y
Y......YΓ.............ZY....YZ.............ΓY......Y
Y......YΓ....ΓΓΓΓΓ....ΓW....WΓ....ΓΓΓΓΓ....ΓY......Y
Y.......+....ΓΓΓΓΓ....ΓY....YΓ....ΓΓΓΓΓ....+.......Y
Y..'...YΓ....ΓΓΓΓΓ....ΓY....YΓ....ΓΓΓΓΓ....ΓY......Y
Y......YΓ.............ZY....YZ.............ΓY..'...Y
Y......YZ.............ΓX....XΓ............jZY......Y
Y......YΓc............ΓY....YΓ............qΓY......Y
Yjj...cYΓds..........dΓY....YΓdc.........1dΓYc....qY
YYYYYYYYΓΓΓZΓΓΓ.ΓΓZΓΓΓΓYYY.YYΓΓΓZΓΓΓ.ΓΓZΓΓΓΓYYYΓΓΓYY
YYYYYYYYAAAEAAA+AAEAAAAWWW+WWΩΩΩΩΩΩΩ<ΩΩΩΩΩΩΩΓΓΓ...ΓΓ
Y......YA.............AW....W!.............ΩΓ......Γ
Y.......Afxx.x..x..x..AW....WΩ.............ΩΓ......Γ
Y.......Y.xx.x..x..x..EX.'..XΩ......'......ΩΓ......Γ
Yq......A.............AW....WΩ.............ΩΓg.....Γ
Yrqc...YAc...........qAWc..cWΩ.............ΩΓoj....Γ
YYYYYYYYAAAEAAAEAAAEAAAWWXWWWΩΩΩΩΩΩΩΩΩΩΩΩΩΩΩΓΓΓΓΓΓΓΓ`,
    start: '25,37 n',
    push: '8,35 48,31 4,12',
    actors: {
      guard: '25,2sp 39,16wp 21,9w 20,29n 2,30e 1,14ea2 50,30n 49,23n2 21,36w 13,33ea 10,37e2',
      mutant:
        '10,14s 17,14s 33,14w2 20,3n 11,1s 12,6sa 16,2n2 34,3w 41,1sa 30,10n 14,28n 9,27e 10,30na2 21,24w3 35,28e 42,27n 30,29na2 6,1sa 45,1s2 45,29s',
      ss: '24,9s 23,15s3 30,5e2 30,25e 50,1s',
      officer: '3,11n2 49,11n',
    },
    music: 'steel',
    par: 150,
    ceiling: '#20301c',
    ground: '#5c7450',
  },
  {
    name: ['Операционная доктора', "The Doctor's Theatre"],
    rows: `
ZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZ.fqZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZ..qZZZZZZZZZZ
ZZZZZZZZZZZZZZZZZZZZZZZZZZ...ZZZZZZZZZZ
ZZZZZZZZZZZΔZZZΓZZZΔZZZΓZZZΓZZZZZZZZZZZ
Zo....cZZcf.....c....f.......dZZrg....Z
Zc.....ZZ.ΔΔ...ΔΔ...ΔΔ...Δ....ZZq.....Z
Z......ZZ................Δ....ZZh.....Z
Z......ZΔ..........*..........ΓZ......Z
Z......ZZ.....................ZZ......Z
ZZZ...ZZZ.....................ZZZZ...ZZ
ZZZΓΔZZZZjΔ....ΔΔ...Δ....Δ....ZZZZΓΔZZZ
Z....ycZZjΔ.........Δ....Δ....ΔZd.....Z
Z......ZΓj....................ZZc.....Z
Γ.....yΓZ..........*..........ZZh.....Γ
Z......ZZ.....................ZΓd.....Z
Z......ZZ.Δ....Δ....Δ....Δ....ΓZ......Z
Z......+.......Δ....Δ....Δ....ZZ.....cZ
Γy.....ZZ.....................ZZ.....dΓ
Z......ZZ.....................ZZ.....qZ
Z......ZZ..........*..........ΔΓd....jZ
Z......ΓΔ.ΔΔ...ΔΔ...ΔΔ...ΔΔ...ZZ......Z
Zy.....ZZ.....................ZZ......Z
Γ......ZZ.....................ZZ......Γ
Z......ZZ......................+......Z
Z......ZZ.....................ZZ......Z
Zh.....ΓΓ.ΔΔ...Δ...*Δ....Δ....ZZ......Z
Γy.....ZZ.ΔΔ...Δ....Δ....Δ....ΓΓ......Γ
Zn.....ZZ.....................ZZ......Z
Zc....gZZd...................dZZ..d...Z
ZZZΓZZZZZZZΔZZZZΓZZ.ZZΔZZZZΓZZZZZZΓZZZZ
YYYYYYYYZZZΔZZZZΔZZ+ZZΔZZZZΔZZZYYYYYYYY
Y.gd...YZe..................ceZYc..gxhY
Y......YZ....................cZYx.....Y
Y.......+.....................+.......Y
Y......YZ....................hZY......Y
Yccdfd.YZe...................eZY..x..cY
YYYYYYYYZZZΔZZZΔZZZΔZZZΔZZZΔZZZYYYYYYYY`,
    start: '19,36 n',
    push: '4,11 35,11 27,4',
    actors: {
      vorschak: '11,10n',
      mutant: '1,26n 5,29n 6,12sa 2,20e2 37,12s 32,16sa 37,20w2 35,28n3 1,36e 37,32w2',
      guard: '1,32e2 35,36n',
    },
    music: 'boss',
    par: 60,
    ceiling: '#485458',
    ground: '#98a0a0',
  },
  {
    name: ['Кунсткамера', 'The Cabinet of Curiosities'],
    rows: `
SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSSc.cSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSSm..SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSTSTSSSSSSTSSSSUUUUVUUUUSSSSTSSSSΘΘΘΘΛΘΘΘΘSSSSSSSSSSS
Su....uSS......jSU.....qqUS.......SΘ..;...fΘSSSSSSSSSSS
S.....cTT..z..zjTV..&..&.VT..a..a.TΛ......gΘSSSSSSSSSSS
T......SS......jSU.......US.......SΘ;..z..;ΛSSSSSSSSSSS
S......+........+........+........+........ΘΘΘΘΘSSSSSSS
S.....fSS..z..z.SU..&..&.US..a..ajSΘ;......Θ.jqΘSSSSSSS
Su....uSS.......SU.......US....jjjSΘ.....;.Θ..gΘSSSSSSS
SSSTSSSSSSTS+STSSUUVU+UVUUSSTS+STSSΘΘΛΘ+ΘΛΘΘ..sΘSSSSSSS
SSSTSSSSUUVU.UVUUOOKO.OKOOGGJG.GJGGSSTS.STSSΘΘΘΘΘΘΘΘSSS
S......SUp.....pUOu.....uOG.......GSe.....eSΘ;.;...ΘSSS
S......TV.......UO.......+........JT.......TΛ;.....ΘSSS
Su.....SU.......VK.......OG..z..z.GS.......SΘ......ΘSSS
Tu.....+....%...UO...k...OG.......+....%...+.......ΛΘΘΘ
Sc.....SU.......UO.......KJ.......GS.......SΘ......ΘjqΘ
S......TV.......+........OG..z..z.JT.....j.TΛ......Θ..Θ
Suh..u.SUp...qqpUOu....ruOG....cggGSe...jjeSΘ..;..oΘcjΘ
SSTS.SSSUUVU+UVUUOOOOKOOOOGGJG+GJGGSSSSTSSSSΘΘΘΛΘΘΘΘΘΘΘ
UUVU+UUUSSTS.STSSGGGGIGGGGUUVU.UVUUSSSSTSSSSΩΩΩΩΩΩΩΩSSS
U......US.......SG.....$gGU.......USa.....aSΩ......ΩSSS
U.....&VT.......TI$...,.,IV.......VT.......TΩ......ΩSSS
U......US..u..u.SG....,..GU..¦..¦.US.......SΩ......ΩSSS
V......+........+........+........+........+...'...!SSS
U&.....US......fSG.......GU.......US.......SΩ......ΩSSS
U.....qVT..u..ujTI.......IV..¦..¦.VT......hTΩ......ΩSSS
U...c&qUS......jSG.$....cGU.qqq...USa.....aSΩ......ΩSSS
UUUVUUUUSSTS.STSSGGIG.GIGGUUVU.UVUUSSTS.STSSΩΩΩΩΩΩΩΩSSS
SSSSSSSSΘΘΛΘ+ΘΛΘΘZZZZ+ZZZZSSTS+STSSOOKO+OKOOSSSSSSSSSSS
SSSSSSSSΘ......;ΘZ..d..dgZS.......SOe.....eOSSSSSSSSSSS
SSSSSSSSΘ.......ΘZ......gZS..&..&.SO.......OSSSSSSSSSSS
SSSSSSSSΛ.......ΛZ.......ZT.......TK.......KSSSSSSSSSSS
SSSSSSSSΘ;......ΘZ.......ZS.....j.SO.......OSSSSSSSSSSS
SSSSSSSSΘ;.....;ΘZ.......ZS..&..&jSO......cOSSSSSSSSSSS
SSSSSSSSΘc.....rΘZ.d....dZS....jjjSOen....eOSSSSSSSSSSS
SSSSSSSSΘΘΘΘΛΘΘΘΘZZZZZZZZZSSSSTSSSSOOOOKOOOOSSSSSSSSSSS`,
    start: '1,6 e',
    push: '5,3 43,9 51,17',
    actors: {
      mutant:
        '15,8wa 18,4sa2 42,5wa 36,4sa 12,16n 14,12wa2 27,18na 33,18na 27,12ea2 40,18n 36,14e2 45,18na 14,27na 9,27e 18,27na 20,21sa2 27,21ea 9,30ea 15,33na 18,35n 24,30wa',
      guard: '24,8n 2,18e 6,26n2',
      ss: '33,9n 32,27e 39,21e 41,26n2 27,35n2',
      officer: '20,18n 41,35n',
    },
    music: 'ghosts',
    par: 165,
    ceiling: '#3c2444',
    ground: '#84708c',
  },
];
