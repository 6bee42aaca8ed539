import type { EpisodeMap } from '../rules/level.ts';

/** The mine below the castle, and the alchemist who feeds its fires. */
export const episode4: EpisodeMap = [
  {
    name: ['Ворота рудника', 'The Mine Gate'],
    rows: `
ΞΞΞEΞΞΞΞΞΠΞΞΞΞΞΞΞΠΞΞΞΞΠΞΞΞΞAAABAAAAΞΞΞΞΞΞ
Ξb...bΞΞ....ΞΞ............ΞA......AΞΞΞΞΞΞ
E.....ΞΞ....ΞΠ............ΞA......AΞΞΞΞΞΞ
Ξ.....+.....ΠΞ............ΠBw.'...AΞΞΞΞΞΞ
Ξbc.cbΞΞ....ΞΞ..x.......°.ΞA......BΞΞΞΞΞΞ
ΞΞΞEΞΞΞΞ.°..ΞΞΞΠΞ..ΞΠΞ..°.ΞA......AΞΞΞΞΞΞ
ΞΞΞΠΞΞΞΞ...'ΞΞΠΞΞ..ΞΞΞ'..°+.......AΞΞΞΞΞΞ
Ξ.....ΞΠ............ΞΞ....ΞA......AΞΞΞΞΞΞ
Ξ.....ΞΞ............ΞΠ....ΞA..'...Ξ...cΞΞ
Π.....ΞΞ............ΠΞ....ΠB......Π...gΞΞ
Ξ.....ΠΞ.°......°...ΞΞ....ΞA.....wΞ..qgΞΞ
Ξ.....ΞΞ°.......s...ΞΞcx.°ΞA.....qAΞΞΞΞΞΞ
Ξ°....ΞΞΞΞΠΞΞΞ+ΞΞΠΞΞΞΞΞΞ..ΞA......BΞΞΞΞΞΞ
Ξ.....ΞΞΞΠΞΞΞΞ.ΞΞΠΞΞΞΞΞΞ..ΞA..'...AΩΩΩΩΩΩ
Π...................ΞΞb...ΞB......AΩ....Ω
Ξ....'....'°...'.°..ΞΞ....ΞA......<..'..!
Ξc°.................ΠΠb...ΠAc....fAΩ....Ω
ΞΞΠΞΞ.ΞΞΞΠΞΞΞΞ......ΞΞ..~.ΞAAABAAAAΩΩΩΩΩΩ
ΞΞΠΞΞ+ΞKKMKKKΞ......ΞΞ...'ΞΞΞΠΞΞΞΞΞΞΞΞΞΞΞ
Ξ.°;..ΞK...fKΞ..°...+.~..........hΞΞΞΞΞΞΞ
Ξ...°.ΞK....KΠ....°.ΞΞ...~..~.....ΞΞΞΞΞΞΞ
Ξ...°..+....MΞ......ΠΠ............Π...ΞΞΞ
Π.....ΞK....KΞ......ΞΞ............Π..hΞΞΞ
Ξ.....ΠKqj.cKΞ......ΞΞqj..........Ξ.jgΞΞΞ
Ξ.....ΞKKMKKKΞΞΞΠΞΞΞΞΞΞΞΠΞΞΞ.ΞΞΠΞΞΞΞΞΞΞΞΞ
Ξ.....ΞΞΠΞΞΞΞKKKMKKKKΦΦΦΞΦΦΦ+ΦΦΞΦΦΦΞΞΞΞΞΞ
Π..........cΞK......KΦ............ΦΞΞΞΞΞΞ
Ξ...........ΠM......KΦhΦΦ.ΦΦ.ΦΦ.ΦcΞΞΞΞΞΞΞ
Ξ...........ΞK......+.....ΦΦ.ΦΦ.Φ1ΦΞΞΞΞΞΞ
Ξf°........;ΞK......KΦ............ΦΞΞΞΞΞΞ
ΞΞΞΞΠΞKΞΠΞΞΞΞKKKMKKKKΦΞΦΦΞΦΦΦΦΞΦΦΦΦΞΞΞΞΞΞ
ΞΞΞΞΞ...ΞΞΞΞΞΞΞΞΞΞΞΞΦ..cΦΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞj..ΞΞΞΞΞΞΞΞΞΞΞΞΦc.cΦΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞjjjΞΞΞΞΞΞΞΞΞΞΞΞΦΦΦΦΦΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ`,
    start: '1,2 e',
    push: '34,9 6,30 22,30 34,22',
    actors: {
      guard:
        '19,11w 12,10ep 10,1s2 24,9n 24,3w 22,6wa 32,14n 32,8w 19,23n 18,17sp 9,16e3 31,22s 33,19wa 9,29n 11,19s 10,23n2 32,29wa 22,27ea',
      dog: '19,7w 1,12e 3,7e 1,16e2 1,27e 1,21n2',
      mutant: '15,4e2',
      officer: '33,2s 11,23w 27,29n2',
      ss: '33,11n2 22,23n2',
    },
    music: 'march',
    par: 75,
    ceiling: '#30241c',
    ground: '#80664c',
  },
  {
    name: ['Штольни', 'The Galleries'],
    rows: `
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞqjcΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞsjqΞΞΞΞΞΞΞ
ΞΞΞj..ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ..gΞΞΞΞΞΞΞ
ΞΞΞ...ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ...ΞΞΞΞΞΞΞ
ΞΞΞΞΠΞΞΞΞΞΞΞΠΞΞΞΞΞΞΠΞΞΞΞΞΞΞΠΞΞΞΠΞΞΠΞΞΞΞΞ
Ξf.......ΞΞ...ΞΞc...~...ΞΞs.gΞΞ......°.Ξ
Ξ......°.ΠΠ...ΞΞ........ΞΞ...ΠΠ.....°..Ξ
Π...°....ΞΞ...ΠΠ........+....ΞΞ.°......Π
Ξ........ΞΞ...ΞΞ.^...^..ΞΞ...ΞΞb......hΞ
Ξ........+....ΞΞ..~.....ΞΞ....+.......bΞ
Ξ........ΞΞ...ΞΞ........ΠΞ.°.ΞΞb......1Ξ
Π........ΠΞ....+..~~....ΞΠ...ΞΠb.......Π
Ξ°.......ΞΠ..°ΞΞ.^...^..ΞΞ...ΠΞ.......jΞ
Ξc...°...ΞΞ...ΞΞ..~.....ΞΞ...ΞΞ...b...jΞ
ΞΞΠΞΞΠΞΞΞΞΞ...ΠΞΞΠΞΞ+ΞΠΞΞΞ...ΞΞΞΞΞΠΞΞΞΞΞ
ΞΞΞΞ...ΞΞΞΞ...ΞΞΞΠΞΞ.ΞΠΞΞΠ...ΞΦΦΦΦΞΦΦΦΦΦ
Ξ......xxΞΠ.°.ΞΞf..°..°.ΞΞ...ΠΦ.......hΦ
Ξ........ΞΞ...ΞΞ.ΞΞ..ΞΞ°ΠΞ...ΞΞ.Φ...Φ..Φ
Ξ........ΞΞ...ΠΠ.....ΞΞ.ΞΞ...ΞΦ.Φ...Φ..Ξ
Ξ........+....ΞΞ........+...°.+........Φ
Ξq.......ΞΞ...ΞΞ........ΞΞ...ΞΦ........Φ
Ξqgc..x.mΞΞ...ΞΞc..°....ΞΞ...ΞΦ.......cΦ
ΞΞΞΞΞΞΞΞΞΞΠ...ΠΞΞΠΞΞ.ΞΠΞΞΠ...ΠΦΦΦΦΞΦΦΦΦΦ
KKKKMKKKKKΞ...ΞΞΞEΞΞ+ΞEΞΞΞ...ΞAAAABAAAAA
K..s.....KΞ...ΞΞ.......cΞΞ...ΞA....wqjwA
M..t..t..+....ΞE...'....+.....+...'...cB
K..f.....KΞ...ΠΞ........ΞΞ...ΞA.......wA
KKMKK+KMKKΞ...ΞΞΞEΞΞ.ΞEΞΞΞ...ΞAABAA<ABAA
ΞΞΠΞΞ.ΞΠΞΞΠ..°ΞΞΞEΞΞ+ΞEΞΞΠ...ΞΩΩΩΩΩ.ΩΩΩΩ
Ξh..;....ΞΞ...ΞΞ^......^ΞΞ...Π!........Ω
Π.......;ΞΞ...ΠE.......cΞΞ...ΞΩ...'....Ω
Ξ........+....ΞΞ........+....ΞΩ........Ω
Ξ;.;.....ΞΞ...ΞΞ^.....f^ΞΞ...ΞΩ........Ω
ΞΞΞΞΠΞΞΞΞΞΞΞΠΞΞΞΞΞΞEΞΞΞΞΞΞΞΠΞΞΩΩΩΩΩΩΩΩΩΩ`,
    start: '19,32 n',
    push: '5,14 31,4 4,4',
    actors: {
      guard:
        '27,8sp 27,16sp 26,12n 27,5w2 1,13e 2,5e 8,5sa2 17,5e 16,9s 38,5w 35,13na 1,16ea 22,21n 21,16sa 16,17e2 38,20n 33,17sa 38,16wa 36,16w3 1,25e 3,26e2 16,25e 37,26w',
      dog: '28,23s 8,12s 18,16e 16,21e 18,21w2 3,30w 7,32w2',
      mutant: '28,10s2 17,13n 23,13n2 8,20n2 23,24w2 1,32e',
      ss: '23,5w2 37,24s 33,26w2',
      officer: '38,11n2 36,21w2 7,24s',
    },
    music: 'drip',
    par: 75,
    ceiling: '#30241c',
    ground: '#80664c',
  },
  {
    name: ['Рудный двор', 'The Ore Yard'],
    rows: `
AAAAAAAAAAAAAAAKKKKKAAAAAAAAAAAAAAAKKKKK
AAAAAAAAAAAAAAAKjjjKAAAAAAAAAAAAAAAKcjqK
AAAAAAAAAAAAAAAK..jKAAAAAAAAAAAAAAAK..jK
AAAAAAAAAAAAAAAK...KAAAAAAAAAAAAAAAK...K
ΞΞΞΞΞΞAAAAEAAAAKKNKNKKKKKKKKOKKKKKKMKLKK
Ξqq..ΞA......cAKc...f..KKq......KK....KA
Ξj....E...'...EN.k..k..NOhk..k..KK.t..MA
Ξm....Π.......AK.......KK.......+.....KA
Ξc....A......cAK.......KK.......KK...cKA
ΞΞΞ+ΞΞAAEA+AEAAKKNK+KNKKKKOK+KOKKKKK+KKA
AAA.AAΞΞΠΞ.ΞΞΞΦΞΞΞΞ.ΞΞΞΠΞΞΞΞ.ΞΦΞΞAAA.AAA
Ac..bAΞ.........................ΞA...fAA
A....BΦ.x....x....x....xx....x..ΠB....AA
Bb...AΞ.x....x.........xx°......ΞA....BA
A....+...........................+...xAA
A....AΞ................°........ΞA....AA
A...bAΞ.........................ΞAx.x.AA
AABAAAΞ.x....xΞΞΞΦΞΞΞΠΞΞΞ...x...ΞAABAAAA
PPYPPPΠ.x....xΞΦΦΦΦXΦΦΦΦΞ...x...ΦPPYPPPA
P....PΞ.......ΦΦx....fxΦΠ.......ΞP...hPA
P....YΞ.......ΞΦ......cΦΞ.......ΞY....PA
Y.'..PΞ...l...ΞX...'...XΞ°..l...ΞP.'..YA
P....+.....°.xΞΦ.......ΦΞ...xx...+....PA
P....PΞ.x....xΞΦ.......ΦΞ.......ΞP....PA
Ps...PΞ.......ΠΦx.....xΦΦ.......ΞP...cPA
PPYPPPΞ.......ΞΦΦXΦ+ΦXΦΦΞ.......ΞPPYPPPA
PPQPPPΦ.......ΞΞΠΞΞ.ΞΞΦΞΞ.......ΠAADAAAA
P...fPΞ.xx...x....x...cxx...xx..ΞAac.aAA
P...wQΞ......x....x°..°.........ΞD....AA
Q....PΞ.............°...........ΞA....DA
P....+...........°...............+....AA
P....PΞ.........................ΞA....AA
P...wPΞ........................sΞAa..aAA
PPP.PPΞΞΦΞ.ΞΞΞΠΞΞΞΞ.ΞΞΞΦΞΞΞΞ.ΞΠΞΞAAA<AAA
KKK+KKΦΦWΦ+ΦWΦΦPPYP+PYPPΦΦWΦ+ΦWΦΦΩΩΩ.ΩΩA
K....KΦ.......ΦP.......PΦ.......ΦΩ....ΩA
K.k..KW.xx.xxcWY.......YW.x..x..WΩ.'..ΩA
K....KΦ....xxjΦP...v...PΦhx..x..ΦΩ....ΩA
K1..cKΦ.....jjΦPf......PΦc......ΦΩ....ΩA
KKKKKKΦΦΦWWΦΦΦΦPPPPYPPPPΦΦΦΦWΦΦΦΦΩΩΩ!ΩΩA
AAAAAAAΦ...ΦAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAΦ..qΦAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAΦc.hΦAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAΦΦΦΦΦAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '10,5 s',
    push: '6,7 9,39 17,4 37,4',
    actors: {
      guard:
        '27,31wp 28,25ep 22,27n 18,32n 25,19wa 16,27n2 31,31wa2 16,22ea 16,5s 19,5w2 26,5s 35,5sa 1,16n 2,11s2 37,12n 1,28e 4,27sa2 4,35wa2 8,35ea 13,38n 19,38e 16,36e 31,35wa',
      dog: '31,20w 1,24e 1,19s 25,38n',
      ss: '12,32n 31,12w2 22,21w 18,19s2 37,16w2 36,28s',
      officer: '7,29e3 22,6w 31,5s2 37,31w2 1,38e',
      mutant: '36,19s 37,24n2 22,37s2',
    },
    music: 'steel',
    par: 65,
    ceiling: '#44382c',
    ground: '#80664c',
    sky: 'storm 10,10',
  },
  {
    name: ['Плавильня', 'The Smeltery'],
    rows: `
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPq.jPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPg.sPPPPPPPPPP
PPPPPPYPPPPPPPRPPPRPPPPRPPPPPPQQPPPPPPYPPP
PPPPx...xPP..............jqPP.....PP.....P
PPPY.....PP................PP.....PP.....P
PPPP.....+.................+....^.QY..'..P
PPPPx..cxPPx.......x......cPP.....PP....dY
PPPPPPYPPPP.....PPRPPP+PRPPPP.....PP.....P
PPPPPPYPPPR..*.xPPPYPP.PPPPPP.^...+......P
PPPP..v..PP.....PP.........PQ.....PP.....P
PjjP.....PP.....RP.^...^...PP.....PP..'..Y
P..Y.....+......PP.........PP.^f^.QY.....P
PjjPv....PP.....PP.......*.YP.....PPd...dP
PPPPs....PP.....PP.........PP....cPPc...hP
PPPPPP+PPPPPPRPPPP.^...^...PPPP+PPPPPP.PPP
PPPWWW.WWXWWWXWWWP.........PYPP.PPPWWW+WWW
PPPWg...........WY................PW.....W
PPPW............XP................PW.....W
PPPX...'....'...WP.^...^.*.^...^..PY.....Y
PPPW............+.................PW..'..W
PPPW............WP................PW.....W
PPPWc...........WP................PW.....W
PPPWWPYPWWXWW.WWWP.^...^...^...^...+.....Y
PPPPP...PPPPP+PPPP................PWd....W
PPPP.....PPc....PP.......*........PW..'..W
PPPP.....PPw...wPP................YY....dW
PPPP......+.....+......^...^...^..PW.....Y
PPPΞv....PPv...vPP................PWj....W
PPPPv....PPf...vPPf..............cPWjj.dfW
PPPP.....ΞPPPQPPPPPPPPPPPP.PPPYPPPPWWWYWWW
PPPP.....PAAAABAAABAAABAAA+AAABAAAAΩΩΩΩΩΩΩ
PPPΞ.....PA.......................AΩ.....Ω
PPPPg....PA...*...x*..x.*....*x...AΩ..'..Ω
PPPPv....+....x...x...x...x...x...<......!
PPPP1...hPAs..c...................AΩ.....Ω
PPPPPPΞPPPAAAABAAABAAABAAABAAABAAAAΩΩΩΩΩΩΩ`,
    start: '4,5 e',
    push: '6,23 3,12 30,3',
    actors: {
      guard:
        '23,5wp 14,14e 26,7w2 30,14e 33,4wa 40,12n 5,14e 4,10s2 27,29n 32,19w 28,17na 5,18ep 11,17e 8,25wa 12,28e 15,25sa 17,35e 32,35e',
      ss: '18,4s 33,12n2 36,14n 33,25n 26,23s2 40,28n 6,34n 11,33e 24,35e2',
      mutant: '33,10s 40,6w 39,14e2 18,26s 31,28s2 4,22e2 40,17w 36,29n2',
      officer: '18,19n3 11,25e2 14,33w2',
    },
    music: 'forge',
    par: 75,
    ceiling: '#44281c',
    ground: '#84604c',
  },
  {
    name: ['Дробильня', 'The Crushing Mill'],
    rows: `
WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWq.fWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWq..WWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWYWWWWYWWWWWYXWWWWYWWWWWWXWWWWXWWWYYWYYY
WWWW........cdWW.........fWW..........WYs..cY
WWWY..........WW..........WW..'...'...WY....Y
WWWW..........YX..........+...........+..'..Y
WWWW.........dWWx.........WW.........cWY....W
WWWWWW+WYW'...WW..'.WWXWWWWWWXWWWYWWXWWY....Y
WWWYYY.YYW....+....xYWWWXWWWWXWW...WXWWY....Y
WWWYcb..YYd...WW....WW.............w..WW....Y
WWWY....YW....YY....WWg...............XY.'..W
WWWW....YW....WW.....+................WY....Y
WWWY.'..WW....WW....WWqqc......w..w.whWY....Y
WWWY....YWWYWWWWWYWWWWWWXWW+WWXWWWWXWWWW....Y
WWWY....YPPYPPPWWWWXWWWXWWW.WXWWWWWYWWWY....Y
WWWW....YP...fPW...............cWW....WY.'..W
YYYY...bWP...vPW.x.'x..'..x'.x..WW...dWY....Y
YjjY.'..YY....+.....x..x..x..x..+.....+.....Y
Y..W....YP....PW................WW....WY....Y
YjjW....YP..*.YWWWWXWWWXWWWWXWWWWY'...WYYY.YY
YYYY....YP....PPYPPPPΞΞΠΞΞΞWWWYWWW....YKKK+KK
WWWY...bWP..........PΞ....ΞWc.........WK....K
WWWY.'..YY..........PΞ....ΞW..........WK....K
WWWY....YP..........+..'...+...........+....M
WWWW....YP......v...PΞ....ΞWh.....dd..WK....K
WWWY....WPPPYPP.PYPPPΞ....ΞWWWYWWWWYWWWM....K
WWWY....YWWWXWW+WXWWWΞ....ΠΩΩΩΩΩΩKKKMKKK....K
WWWY.'..YWx........xWΠ.'..ΞΩ....ΩK1.........K
WWWW....YW..........XΞ....ΞΩ.'..ΩM..........M
WWWY.....+.........cWΞ....<.....!K..........K
WWWY....YWx.......fxWΞ..f.ΞΩ....ΩK..qj.fk..cK
WWWYYWYYYWWWXWWWWXWWWΞΞΠΞΠΞΩΩΩΩΩΩKKKMKKKKMKKK
WWWWWWWWWWWWWWWWWWWWWWWΞ...ΞWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWWWWWΞ..jΞWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWWWWWΞjjjΞWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWWWWWΞΞΞΞΞWWWWWWWWWWWWWWWWW`,
    start: '14,31 n',
    push: '33,8 17,3 25,32 3,19',
    actors: {
      guard:
        '12,13n 4,4s2 24,7w 21,7wa2 36,5wp 42,5sp 40,5s 5,14sp 5,20w 7,11s3 37,10wa 12,17s 10,22e 13,20sa 24,16w 33,23na 39,28na2',
      mutant: '12,4s 30,7w 32,4e2 4,26s2 31,17w 28,25n',
      ss: '16,4s 43,11s 43,19w2 22,13e 28,13e2 28,19e 18,16s2 37,16w2 25,28n 42,31e',
      officer: '19,23n2 24,22s2 36,31n',
      dog: '22,31e',
    },
    music: 'steel',
    par: 80,
    ceiling: '#3c3c40',
    ground: '#80664c',
  },
  {
    name: ['Склеп основателей', "The Founders' Crypt"],
    rows: `
ΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΘΘΘΘΘΘΘΘΘqq.ΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΘΘΘΘΘΘΘΘΘf..ΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΘΘΘΘΘΘΘΘΘ...ΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΛΘΘΘΘΘΛΘΘΘΛΘΛΘΘΘΘΘΘΛΘΘΘΘΘΘΛΘΘΘΘΘΘΘΘΘΘΘEΘΘΘΘΘΘΘΘ
Θq;c..ΘΘs..ΘΘ;...fΘΘ¦qq.¦ΘΘc....ΘΘs..ΘΘc.~.1ΘΘΘΘΘΘ
Θ.....ΘΘ...ΘΘ.....ΘΘ2n...ΘΘ....;ΘΘ...ΘΘ~....ΘΘΘΘΘΘ
Λ..&..+....ΘΛ..z..ΛΛ.....ΛΛ..&..+....ΘE....~EΘΘΘΘΘ
Θ.....ΘΘ...ΘΘ;....ΘΘ.....ΘΘ.....ΘΘ...ΘΘ..~..Θ.jjΘΘ
Θ;...;ΘΛ..;ΘΘ.....ΘΘ¦...¦ΘΘh..;.ΘΛ...ΘΘ.....E..cΘΘ
ΘΘΘΛΘΘΘΘ...ΘΘΘΘ+ΘΘΘΘΘΘ<ΘΘΘΘΘΘΛΘΘΘΘ...ΘΘΘΘ+ΘΘΘ..hΘΘ
ΘΘΘΘΛΘΘΘ...ΘΘΘΘ.ΘΘΛΘΘΘ.ΘΘΘΘΘΘΘΛΘΘΘ...ΘΘΘΘ.ΘΘΘΘΘΘΘΘ
Θ................;....;.....................ΘΘΘΘΘΘ
Λ..........................................;ΘΘΘΘΘΘ
Θ......................................;....ΘΘΘΘΘΘ
ΘΘΘΘΘΘΘΘ...ΘΘΘΛΘΘΘΘΘΘΘΛΘΘΘΘΘΘΘΛΘΘΘ...ΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΛΘΘΘΘ...ΘΛΛΛΛΘΛΛΛΘΛΛΛΘΛΛΛΘΛΛΛΛΘ...ΘΘΘΘΛΘΘΘΘΘΘΘΘ
Θ.....ΘΘ...ΘΛc..................ΛΘ...ΛΘ....hΘΘ.qqΘ
Θ.....ΛΘ...ΛΛfi..i..i..i..i..i..ΛΘ...ΘΛ.....ΘΘ..hΘ
Θ.....ΘΘ...ΘΛ...................ΛΘ...ΘΘ..i..Θ....Θ
Λ.....+....ΘΘ.........^.........ΘΘ....+.....Λ....?
Θ&....ΘΘ...ΘΛ...................ΛΘ...ΘΘ.....Θ....Θ
Θ.....ΛΘ...ΘΛ.i..i..i..i..i..i..ΛΛ...ΘΛ..i..ΘΘ...Θ
Θc.&f&ΘΛ...ΘΛ...................ΛΘ...ΘΘqjc..ΘΘ...Θ
ΘΘΘΛΘΘΘΘ...ΘΛΛΛΘΛΛΛΘΛΛ+ΛΛΘΛΛΛΘΛΛΛΘ...ΘΘΘΘΛΘΘΘΘΘΘΘΘ
ΘΘΘΘΛΘΘΘ...ΘΘΘΘΘΘΘΛΘΘΘ.ΘΘΘΘΘΘΘΛΘΘΘ...ΘΘΘΘΘΘΘΘΘΘΘΘΘ
Θ...................................;.......ΘΘΘΘΘΘ
Θ...........................................ΛΘΘΘΘΘ
Θ......................;....................ΘΘΘΘΘΘ
ΘΘΘΘΛΘΘΘ...ΘΘΘΘΘΘΘΛΘΘΘ.ΘΘΘΘΘΘΘΛΘΘΘ...ΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΛΘΘΘΘ...ΛΘΘΘEΘΘΘΘΘΘ+ΘΘΘΘΘΘΛΘΘΘΘ...ΛΩΩΩΩΩΩΩΘΘΘΘΘ
Θc.;.;ΘΘ...ΘΘ....sΘΘ^...^ΘΘ;....ΘΘ...ΘΩ.....ΩΘΘΘΘΘ
Θ.....ΘΘ...ΘΘ....jΘΘ.....ΘΘ.....ΘΘ...ΘΩ.....ΩΘΘΘΘΘ
Λ;.z..+.....+....jEE.....EΛ;....+....>...'..!ΘΘΘΘΘ
Θ.....ΘΘ...ΘΘ...~.ΘΘ....cΘΘ.....ΘΘ...ΘΩ.....ΩΘΘΘΘΘ
Θg.;..ΘΘ...ΘΘ..~.~ΘΘ^..c^ΘΘf.;..ΘΘ...ΘΩ.....ΩΘΘΘΘΘ
ΘΘΘΛΘΘΘΘΘΛΘΘΘΘΘEΘΘΘΘΘΘEΘΘΘΘΘΘΛΘΘΘΘΘΘΘΘΩΩΩΩΩΩΩΘΘΘΘΘ`,
    start: '22,35 n',
    push: '44,20 13,4 44,9',
    actors: {
      guard: '27,13wp 39,13wp',
      mutant:
        '20,14n 9,5s 8,13s2 23,17sa 13,22s2 20,23ea2 5,5sa 1,9e2 14,5e2 24,6sa 20,8ea 27,9ea 39,6s 42,9wa2 1,23e 1,17e 41,17sa 1,31ea 2,35e 17,32w2 27,35ea',
      ss: '34,5s 33,14s2 15,17s 31,19w 21,5s 27,5e2 4,17w2 42,23n',
      ghost: '1,12e 14,13s2',
      officer: '27,23w3 43,19s2',
      dog: '17,5s 13,7e 16,35n',
    },
    music: 'crypt',
    par: 90,
    ceiling: '#2c2834',
    ground: '#6c6458',
  },
  {
    name: ['Лаборатории огня', 'The Fire Laboratories'],
    rows: `
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPc.hPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPq..PPPPPPPPPP
PPPZZZΓZZZΓZZZZΓZZZPPRPPPPPYYPPPOOOKOOOO
PPPZc.............ZPq.sPP.....cPO.....hO
PPPZ..............ZP...RY.^..^.PO......O
ZZZZ..............+....PP......YK..OO..O
Zc.Γ..v...v...v...ZP.*.PP......PO......K
Z..Γ..............ZP....+....^.PO......O
ZcmZ......ZZΓZZ+ZZZR...PP......PO..OO..O
ZZZZ......ZZZΔZ.ZZZP...PP......+.......O
PPPZ..v...ZZdc...dZP...RP.^..^.PO......O
PPPΓ......ΓZ......ZP...PY......PO..OO..K
PPPZ......ZΔ......+..*.PP......YK......O
PPPZ......ZZ......ZP...PP.^..^.PO......O
PPPZf...jqZZdq...dZP...RP....fqPO..g..cO
PPPZZZΓZZZZZZZΔZZZZR...PPPPYPPPPOOKO.OOO
PPPZZZΓZZZZWWWYWWWWP...PWWWYWWWWKKNK+KKK
PPPZdd....ZW......WP...PW....gcWK.....cK
PPPΓjj...dZW...^..WP.*.PW......WK..k...N
PPPZ.......+......YR...RY......+.......K
PPPZcd....ZW......WP...PW......WK.....fK
PPPZZZPOPZZW......WP...PW......WKKNK.KKK
PPPPPP...PPY...^..+.....+......YZZΔZ+ZZZ
PPPP.....vPW......WP...PW......WZ.....cZ
PPPP......PW......WP.*.PW......WZ......Z
PPPP......+.......YR...RY.......+..k...Δ
PPPY......PW...^..WP...PW......WZ......Z
PPPP.....dPWc.....WP...PW.....hWZ.....gZ
PPPP......YWWWYWWWWP...PWWWYWWWWZZZΔZZZZ
PPPPv.....PPPPQPPPPP...PPPPQPPPPΩΩΩΩΩΩΩΩ
PPPPc....dPPf.f...PP...PP^...c^PΩ......Ω
PPPY......PP..v...PP...PP.....mPΩ......Ω
PPPP.......+......+.....+......<...'...!
PPPP......PP..v...PPc..PP......PΩ......Ω
PPPP1...qvPPg.....PP^c^PP^....^PΩ......Ω
PPPPPPYPPPPPPPQPPQPPPQPPPPPQPPPPΩΩΩΩΩΩΩΩ
PPPPPPPPPPPPPPPP..qPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPP...PPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPc.hPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP`,
    start: '21,31 s',
    push: '7,22 3,8 17,36 28,3',
    actors: {
      guard: '21,12sp 21,5sp 4,15e 30,4w 37,15na 37,12wa2 6,23ea2 17,18s 30,28na 14,31e 12,35ea2 26,35na',
      ss: '22,19s 20,8s2 14,11w2 29,13n 25,15n2 34,4s2 33,21e 8,29e 12,19e 28,18s 25,28n2 29,34e 26,31s2',
      mutant: '20,25n 5,10e 9,15na 4,4e2 13,15e 25,4sa 9,18sa 4,19e2 7,35e 12,27e 17,28w2 37,24s 33,24s2',
      officer: '22,10n2 38,6w 37,18w 38,21w2 37,28e',
    },
    music: 'forge',
    par: 100,
    ceiling: '#44281c',
    ground: '#84604c',
  },
  {
    name: ['Дорога над огнём', 'The Fire Causeway'],
    rows: `
PPPPPYPPPWWWWXWWWWXWWWWPPPRPPPWWWWYWWWWYWWWWAABAAA
PPPP..xcPW............WP^...^PW.d..........WA...cA
PPPP....PW.............Pc..jjPW............WA....A
PPPY....YX.............R....jRY............YB...wB
PPPPq...PW.............P.....PW............WA....A
PPPPx...PW.....w..w...WP..&..PW...'...'....WA....A
PPPP.....+.....WXWW+WWWP.....PWWW+WYWWd....+..'..A
PPPP....PW.....WPPP.PPPP.....PPPP.PPPWd....WA....A
PPPY...xYX....wXP....cPR.....RP.....PYh....YB....B
PPPP....PW....cWP^...^PP.....PP.....PW.....WA...wA
PPPP....PWf.jjjWR.....YP^...^PR.....YW..qdcWA...fA
PPPPPP+PPWWWXWWWP.....PPPP+PPPP.....PWWWYWWWAABAAA
PPPPPP.PPPPPPRPPP.....PYPP.PRPP.....PPPYPPPPΩ!ΩΩΩΩ
PPPPa..aPP...^...^...^...^...^..j^...^...^fPΩ....Ω
PPPP...hPP......................j..........YΩ....Ω
PPPQ...........*......*......*......*......PΩ.'..Ω
PPPP.......................................<.....Ω
PPPPc........^...^...^...^...^...^...^...^.PΩ....Ω
PPPPac.aPP.................................PΩ....Ω
PPPPPP.PPPPP.PRPP.....PYPP.PRPP.....PYPP.PPPΩΩΩΩΩΩ
PPPPPP+PPΞΞΞ+ΞΞΞP.....PPPP+PPPP.....PWWW+WWWAABAAA
PPPPcb..PΞ.....ΞY^...^RP^...^PY..^..RW...cjWA....A
PPPP....PΞ°....ΞP.....PP.....PP.....PW...xjWA....A
PPPY...bYΠ.....ΠP.....PR.....RP.....PX..xxhXB....B
PPPP....PΞ...°.ΞPPPRPPPP.....PPPPYPPPW.....WA.'..A
PPPP....PΞ°....ΞΞΞΠΞΞΞΞP..&..PWWWWXWWWx.x..WA....A
PPPP.....+...........cΞP.....PWx..x.....x..+.....A
PqqP....PΞ............ΞP.....W.............WA....A
P..Y....YΠ............ΠR.....Y....xx.x..xx.XB....B
Pf.P....PΞ..........°.ΞP....cW.xx....x.....WA....A
PPPP..bsPΞf.........°.ΞP^..1^PW............WA....A
PPPPPYPPPΞΞΞΞΠΞΞΞΞΠΞΞΞΞPPPRPPPWWWWXWWWWXWWWWAABAAA`,
    start: '4,15 e',
    push: '23,3 29,28 3,28',
    actors: {
      guard: '36,14wp 34,22np 29,16w 21,10w 4,2s 7,7sa2 10,1e 27,10wa 47,8np 4,30e2 28,25na2 20,29n 17,26na 38,21wa',
      ss: '31,8s 42,17w 37,18w2 32,12s2 11,8e 16,1e2 25,1s 47,1s 48,4w2 26,28n 42,29n',
      mutant: '21,22w 35,9n3 42,9s 41,1w 38,10na2 11,30w2 42,21w2',
      officer: '42,13s 20,16n2 28,5n2 25,23s',
      dog: '4,27n 7,30n',
    },
    music: 'forge',
    par: 80,
    ceiling: '#44281c',
    ground: '#84604c',
  },
  {
    name: ['Круг пламени', 'The Circle of Fire'],
    rows: `
PPPPPPPPPPPPPPPPPPPYPPPPPPPPPPPPPPPPPPPP
Poc..cPPPPPPPPPPh......fPPPPPPPPPPrqh..P
Pg....PPPPPPPPPP...^....PPPPPPPPPPq....P
P.....PPPPPPhjjP........YPPPPPPPPP.....P
P.....PPPPPP..cP........PPPPPPPPPP.....P
PP...PPPPPPP...P........PPPPPPPPPPP...PP
WWWYWWWPPPPRPQPP........PPPYPPPPPWWWYWWW
W.....WPc^c.*.^....^....^c*.f^jjPWc...cW
W.....WP........................PW.....W
Y.....YY........................PW.....Y
W..'..WP........................RY..'..W
W.....WP........................PW.....W
W.....WP.^....^....^....^....^..PW.....W
Yd....+.........................PW.....Y
W.....WP....*......*......*.....YY.....W
W..'..WP........................PW..'.qW
W.....WP........................PW....xW
Y.....YRc^....^....^....^....^.cPW.....Y
W.....WP........................RY.....W
W.....WP........................PW.....W
W..'..WP........................PW..'..W
W.....YY....*......*......*.....PWx....W
Y.....WP.^....^....^....^....^...+.....Y
W.....WP........................PWx....W
W.....WP........................PW.....W
Wc.'..YR........................YY..'..W
Yd....WP........................PW.....Y
Wc....WP.^....^....^....^....^..PW.....W
Wnd..gWP............c...........PW....hW
WWW.WWWPPPPRPPPPYPPP.PPPRPPPYPPPPWWW.WWW
PPP+PPYPPPPYPPPPPQPP+PQPPPPPYPPPPYPP+PPP
P............fPP^.....c^PPh...........bP
Y.............YQ.......hQY.............Y
P.............PP........PPj............P
P...v.vjqvc..cPP^.....c^PPqcbc.......b.P
PPPYPPPYPPPYPPPPPPQQPPPPPPPPYPPPYPPPYPPP
PPPPPPPPPPPPPPPPPm..PPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPc.cPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP`,
    start: '19,34 n',
    push: '3,6 36,6 13,6 18,35',
    actors: {
      haldrik: '22,2w',
      mutant: '4,27s 1,7s2 34,13n 33,34n',
      ss: '2,21n 3,14e2 34,7s 38,26n2 1,34n2 38,34n2',
      guard: '13,32w 7,34w 26,32e',
    },
    music: 'boss',
    par: 75,
    ceiling: '#44281c',
    ground: '#84604c',
  },
  {
    name: ['Золотая жила', 'The Vein'],
    rows: `
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞq.jΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞj.cΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΠΞΞΞΞΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞΠΞΞΠΠΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞ^...^ΞΞ...Ξ.....Ξ...Ξ.....Ξ.........sj..ΞsΞΞ^..j^ΞΞΞΞΞ
ΞΞΞΞΞ.....ΠΠΞΞ.Ξ.Ξ.Ξ.Ξ.Ξ.Ξ.Ξ.Ξ.Ξ.Ξ.ΞΞΞΞΞΞΞΞΞ.Ξ.ΠΞ...jgΞΞΞΞΞ
ΞΞΞΞΞ.....ΞΞ.Ξ.....Ξ.Ξ.....Ξ.Ξ.Ξ.Ξ...Ξ.qjjjΞj..ΞΞ...cgΞΞΞΞΞ
ΞΞΞΞΠ.....+....Ξ.Ξ.Ξ.Ξ.ΞΞΞΞΞ.ΞΞΞ.Ξ.Ξ.Ξ.ΞΞΞΞΞΞ...+....jΞΞΞΞΞ
Ξs..Ξ.....ΞΞ...Ξ.Ξ.Ξ.Ξ.....Ξ.............qj....ΞΞ.....ΞΞΞΞΞ
Ξj..Π....cΠΞ.ΞΞΞ.Ξ.Ξ.ΞΞΞ.Ξ.ΞΞΞΞΞΞΞΞΞ.Ξ.Ξ.Ξ.ΞΞΞ.ΞΞ.....ΞΞΞΞΞ
Ξqg.Ξ^h..^ΞΠ.....Ξ.Ξ.....Ξ...........Ξ.Ξ.Ξ.Ξ...ΠΞ^...^ΞΞΞΞΞ
ΞΞΞΞΞΞΞΠΞΞΞΞΞΞ.ΞΞΞ.ΞΞΞΞΞΞΠΞΞΞΠΞΞΞΠΞΞ.Ξ.Ξ.Ξ.Ξ.ΞΞΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞ.Ξ.Ξ...Ξ...ΞVVVUVVVUVVVΠ...Ξ.Ξ.....ΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞ^...^ΞΞ.Ξ.Ξ.ΞΞΞ.Ξ.ΠV.........VΞ.ΞΞΞ.ΞΞΞΞΞ.ΞΞ^...^ΞΞΞΞΞ
ΞΞΞΞΞ.....ΞΠ...Ξ.....Ξ.ΞV.¦..¦..¦.VΞ...Ξ.......ΠΞ...joΞΞΞΞΞ
ΞΞΞΞΞ.....ΞΞ.Ξ.ΞΞΞ.Ξ.Ξ.ΞU.........+....ΞΞΞ.ΞΞΞ.ΞΞ....jΞ.fqΞ
ΞΞΞΞΞ.....ΞΞ.Ξ.....Ξ.Ξ.ΞVgq.......VΞ.Ξ.........ΞΞ.....Π..qΞ
ΞΞqgΞ.....+...ΞΞΞΞΞΞ.Ξ.ΠVr¦..¦..¦.VΞ.Ξ.Ξ.ΞΞΞ....+.....Ξ...Ξ
ΞΞ..Π.....ΞΞ...........ΞVrg.......UΞ.......Ξ.Ξ.ΞΞ.....ΞΞΞΞΞ
ΞΞjsΞ.....ΞΞ.ΞΞΞΞΞ.Ξ.Ξ.ΞUq........VΠ.Ξ.ΞΞΞ.Ξ.Ξ.ΞΞ.....ΞΞΞΞΞ
ΞΞΞΞΞ.q...ΞΠ.Ξ.........ΞV.¦..¦....VΞfΞ...Ξ...Ξ.ΠΞ.....ΞΞΞΞΞ
ΞΞΞΞΞ^qqf^ΞΞ.Ξ.ΞΞΞ.Ξ.Ξ.ΠV.........VΞΞΞΞΞ.Ξ.ΞΞΞ.ΞΞ^...^ΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞ...Ξ.Ξ.....ΞVVVVUVVV+VVΞ...Ξ.Ξ...Ξ.ΞΞΞΞΞΞΞΞΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞ.Ξ.Ξ.ΞΞΞΞΞ.ΞΞΠΞΞΞΠΞΞ.ΞΠΞ.Ξ.Ξ.ΞΞΞ.Ξ.ΞΩΩΩΩΩΩΩΞΞΞΞ
ΞΞΞΞΞ^...^ΞΠ.............Ξ.......Ξ...Ξ.....Ξ...ΠΩ.....ΩΞΞΞΞ
ΞΞΞΞΞm....ΞΞ.ΞΞΞΞΞΞΞΞΞ.Ξ.Ξ.Ξ.ΞΞΞ.Ξ.ΞΞΞΞΞΞΞ.ΞΞΞ.ΞΩ.....ΩΞΞΞΞ
ΞΞΞΞΞ.....ΞΞ.........Ξ...Ξ.Ξ.Ξ...............Ξ.ΞΩ.....ΩΞΞΞΞ
ΞΞΞΞΞ.....+...ΞΞΞΞΞΞ.ΞΞΞΞΞ.Ξ.ΞΞΞΞΞ.ΞΞΞΞΞ.Ξ.ΞΞ...+..'..!ΞΞΞΞ
ΞΞΞΞΞ.....ΞΞ.Ξ.....Ξ...Ξ...Ξ.......Ξ...Ξ.Ξ.....ΞΩ.....ΩΞΞΞΞ
ΞΞΞΞΞhj...ΞΠ.ΞΞΞΞΞ.ΞΞΞ.Ξ.ΞΞΞ.Ξ.ΞΞΞ.Ξ.Ξ.ΞΞΞ.Ξ.Ξ.ΠΩ.....ΩΞΞΞΞ
ΞΞΞΞΞ^gq.^ΞΞ.........Ξ.....Ξ.....Ξ...Ξ.....Ξ...ΞΩ.....ΩΞΞΞΞ
ΞΞΞΞΞΞΞΞΞΞΞΞΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞΠΞΞΞΞΩΩΩΩΩΩΩΞΞΞΞ`,
    start: '5,7 e',
    push: '4,18 30,3 54,16 4,9',
    actors: {
      ghost: '38,23w 40,30w 31,28e 44,20w 44,10e2 46,26n2',
      dog: '43,4e 33,4w 6,21n 6,13s',
      mutant: '38,16w 38,7w2 33,14sa 52,4s 50,10na 8,30na 6,24s',
      guard: '26,24e2 50,21na',
      ss: '27,21n 25,13e 33,21w2 53,14w',
    },
    music: 'ghosts',
    par: 65,
    ceiling: '#3c3018',
    ground: '#a08444',
  },
];
