import type { EpisodeMap } from '../rules/level.ts';

/** The last keep on the mountain, and the general who will not come down. */
export const episode6: EpisodeMap = [
  {
    name: ['Горные ворота', 'The Mountain Gate'],
    rows: `
KKKKKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAKKKKK
KsgqKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAK.qqK
K..jKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAK..fK
K...KAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAK...K
KKMKMKKKKΩΩΩΩΩΩΩAAAFAAAADAAAAAABAAAKKKNKNKK
AK..y..gKΩ.....ΩA..........AAw....AK.....1K
AK......KΩ.....ΩA..........AAc....AK......K
AKcy....M!..'...<..........DBw....+...t...K
AMKK.yKKKΩ.....ΩA..........AA.....AK......N
AK.....fKΩ.....ΩA.|......|fAA.....AK......K
AK.....yKΩΩΩΩΩΩΩA....*.....AAAA+AAAN..t...K
AKy.....MAAAFAAAD..........FAAA.AAAK......K
AKKK..KKKA.....AA..........AA.....AK......K
AM......KA.....FA..........AA.....AK..t...N
AK......+......AAc|......|.AF......+......K
AK......KA..*..AA..........DA..*..AK......K
AK......KA.....+.....*.....AA.....AK.....cK
AKKKMKKKKF.....AA..........AA.....FKKKNKKKK
AAAAAAAAAA.....AA...........+.....AAAAAAAAA
AAAAAAAAAA.....FF.|......|.AA.....AAAAAAAAA
AAAAAAAAAA..*..AA..........AA..*..AAAAAAAAA
AAAAAAAAAF.....AA..........AA.....FAAAAAAAA
AAAAAAAAAA.....AA....*.....FF.....AAAAAAAAA
AAAAAAAAAA.....FD..........AA.....AAAAAAAAA
AAAAAAAAAA.....AA.|......|.AA.....AAAAAAAAA
AAAAAAAAAF..*..AA..........AA..*..FAAAAAAAA
AAAAAAAAAA.....AA..........DF.....AAAAAAAAA
AAAAAAAAAA.....FF..........AA.....AAAAAAAAA
AAAAAAAAAA.....AA....*.....AA.....AAAAAAAAA
AWWWXWWWWF.....AA.|......|.AA.....FAAABAAAA
AWm....cWA..*..+...........AA..*..AA...bcjA
AWw....wWA.....AA..........FF.....AA.....jA
AXq.....+......FD..........AA......+.....bB
AWj.....WA.....AA..........AA.....AA.....fA
AW..w...WAc...qAA..........AAs....AA..b...A
AWWXW.WWWAAAFAAAAAADAA.AFAAAAAAFAAAAABA.AAA
APPQP+PPQPPPQPPPAAAEAA+AEAAAAAABAAAABAA+AAA
APf............PA^........^AAc............A
AP..v...v...v..PA.........cAA.xx.x..x...x.A
AQ."s."..".."...+..........EBhxx.x..x.....B
AP..v...v...v..PA..........AA.............A
APf............PA^.......c^AAg............A
APPPQPQPQPPPQPPPAAAEAAAAEAAAAAABAAABAAABAAA
AAAAP..jPAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAPh.gPAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAPPPPPAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '21,41 n',
    push: '40,4 2,4 6,42',
    actors: {
      guard:
        '23,8sp 17,8n 26,14n 18,21ep2 11,31np 11,25w 31,32np 31,14e2 5,6n 7,11sa 7,9sa2 41,10w 30,5e 7,34wa2 41,33w 2,41e 6,37e 14,41na2 31,37ea 36,41e',
      ss: '17,15s 26,5s2 20,12s3 14,34n2 2,15e 38,5w 33,5w2 3,31s 30,41e2',
      officer: '26,20w 32,26n 41,16w2',
      dog: '40,30w 36,34n2',
    },
    music: 'drill',
    par: 120,
    ceiling: '#5c6c84',
    ground: '#98a0a8',
  },
  {
    name: ['Крепостной вал', 'The Ramparts'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj.jAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj.jAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAFAAAAAAFAAAFAAAFAAAFAAAFAAFAFAAAFAAAFAAAFAAAKKKNKKKKKKK
AjjA|...|AA.....................................sAKh...cKq.cK
A..F.....AA......................................AKq....K...K
AjjF.....+.......................................FN..k..N..hK
AAAA....cAA......................................AK.....KKKKK
AAAA|..c|AA.....................................fAK.....KAAAA
AAAAAAFAAAAAAFAAAAFAA.AAAFAAAA.AAAFAAAFAAAFAAA.AAAKKK+KKKAAAA
AAAAAAFAAAKKKLKKKKLKK+KKKAADAA+ADAAWWWXWWWWXWW+WWWAAA.AAAAAAA
AAAA.....AK.............KAa......aAW.............WA.....AAAAA
AAAA.....AK.............KA........AW.............WA.....AAAAA
AAAA.....FK.t..t..t..t..LD........DXmw..w..w..w..WF.....AAAAA
AAAF.....AL.............KAc.......AW.............XA.....FAAAA
AAAA.....AK.............KAa......aAW.............WA.....AAAAA
AAAA.....AK.t*.tKKLKK+KKKAADAA+ADAAWW+WWXWWW..w..WA.....AAAAA
AAAA.....FK.....KΣΣAΣ.ΣΣΣAΣΣΣΣ.ΣΣAΣΣΣ.ΣAΣΣΣW.....WF.....AAAAA
AAAF.....AK.....KΣ........................ΣW.....WA.....FAAAA
AAAA.....ALft..tLΣ........................ΣX..w..XA.....AAAAA
AAAA.....AK....cKA........................AW.....WA.....AAAAA
AAAA.....FK.....KΣ.p...p...p...p...p...p..ΣW.....WF.....AAAAA
AAAF.....AK.....KΣ........................ΣW....cWA.....FAAAA
AAAA.....AKKKLKKKΣ........................ΣWWWXWWWA.....AAAAA
AAAA....*AAAABAAAΣ...........%............ΣKKKNKKKA.....AAAAA
AAAA.....FA....cAA.p...p...p...p...p...p..AK1....KF.....AAAAA
AAAA.....AB....bBΣ........................ΣN.....NA.....AAAAA
AAAF.....AA.....AΣ........................ΣK.....KA.....FAAAA
AAAA......+.....+..........................+..k..+......AAAAA
AAAA.....AA.....AΣ.p...p...p...p...pc..p..ΣK.....KA.....AAAAA
AAAA.....AB....bBA.......................fAN.....NA.....AAAAA
AAAF.....FAb....AΣ.......................gΣKf....KF.....FAAAA
AAAA.....AAA...AAΣΣΣΣAΣΣΣΣAΣΣΣ.ΣΣΣAΣΣΣAΣΣΣΣKKKNKKKA.....AAAAA
AAAA.....APPPCPPPQPPPQPPPAADAA+ADAAΦΦΦAΦΦΦAΦΦΦAΦΦΦA.....AAAAA
AAAA.....AP..........q.fPA^.....g^AΦ.q..c........ΦA.....AAAAA
AAAF.....AP.v..v..v..v..PAh.......AΦ.x..x..x..xx.ΦA.....FAAAA
AAAA.....FQ..........f..QD........DA.x..x..x..xx.AF.....AAAAA
AAAA.....AP.v..v..v..v..PA........AΦ.............ΦA.....AAAAA
AAAA.....AP.............PA^......^AΦc............ΦA.....AAAAA
AAAAAAFAAAPPP+PPQPPPPQPPPAADAA+ADAAΦΦΦAΦΦΦΦAΦΦ+ΦΦΦAAAFAAAAAAA
AAAKKKMKKKAAA.AAAFAAAFAAAAFAAA.AAAFAAAFAAAFAAA.AAAΩΩΩΩΩΩΩAAAA
AAAK.....KA......................................AΩ.....ΩAAAA
AAAK....yKA......................................AΩ.....ΩAAAA
AAAM.....+.......................................<...'..!AAAA
AAAK.....KA......................................AΩ.....ΩAAAA
AAAKcyy..KA......................................AΩ.....ΩAAAA
AAAKKKMKKKAAAFAAAFAAAFAAAFAAAFAAAAFAAAFAAAFAAAFAAAΩΩΩΩΩΩΩAAAA`,
    start: '4,6 e',
    push: '13,33 32,3 3,5 56,5',
    actors: {
      guard:
        '44,6wp 37,6wp 32,7wp 48,8w 41,7wp2 12,5ep3 28,30e 8,41sa 7,45na2 14,21s 18,15e2 47,13na2 15,25s 14,32wa 23,37w 17,34w2 48,34sa 36,38ea2',
      ss: '48,4w 18,5w2 41,31w 41,19w2 55,4s2 12,15e 36,13e 45,22e 27,15n 32,34w 26,36e2',
      officer: '24,7w 40,4e2 51,4s 33,13w2 45,31e 46,25s2',
      dog: '40,25w 35,31w 33,25w2',
    },
    music: 'steel',
    par: 180,
    ceiling: '#5c6c84',
    ground: '#98a0a8',
  },
  {
    name: ['Катакомбы', 'The Catacombs'],
    rows: `
ΘΘΘΘΘΘΛΘΘΘΛΘΘΘΘΘΘΛΘΘΘΛΛΛΛΘΛΛΛΘΛΛΛΛΘΘΘΘΛΘΘΘΛΘΘΘΘΛΘΘΘΘ
Θh.Θ.....;.jjΘΘ.....ΘΛcΘ.....Θs..ΛΘ.....&......c&..Θ
Θ..Λ.........ΘΘ.....ΘΛ.Θ.ΘΘΘ.Θ.Θ.ΘΛ................Θ
ΘgjΘ......;.cΘΘ.....ΘΛ...Θ...Θ.Θ.ΛΘ..i..i..i..i..i.Θ
ΘΘΘΛΘΘΘ...ΘΘΘΛΛ..'.;ΛΘ.Θ.ΘqΘΘΘ....+................Λ
ΘΘΘΘ.;.......ΘΘ.....ΘΛ...Θq......ΛΘ................Θ
ΘΘΘΘ.........ΘΘ.....ΘΛ.ΘΘΘΘΘΘΘΘΘ.ΛΛ&....i..i.....i.Θ
ΘΘΘΘ.........ΘΘ.....ΘΛ.......Θ...ΘΘ..............h.Θ
ΘΘΘΛΘΘΘ...ΘΘΘΘΘ.....+....ΘΘΘ.Θ.ΘΘΛΘΘΘ+ΘΘΘΛΘΘΘΘ.ΘΛΘΘΘ
ΘΘΘΘ.........+......ΘΛ.Θ...ΘfΘ...ΛΘΘΘ.ΘΘΘΘΘΛΘΘ+ΘΛΘΘΘ
ΘΘΘΘ.........ΘΘ..'..ΘΛ.ΘΘΘ.ΘΘΘΘΘ.ΛΘg....ΘΘ...z...zcΘ
ΘΘΘΘ.........ΘΘ.....ΛΘ.Θ.Θ.......ΘΘ.....ΛΛ.........Θ
ΘΘΘΘΘΘΘ...ΘΘΘΘΘ.....ΘΛ.Θ.ΘΘΘΘΘ.ΘΘΛΘ.....ΘΘz........Θ
ΘΘΘΛf........ΛΛ.....ΘΛ...........ΛΛ......+.........Λ
ΘΘΘΘ.........ΘΘ.....ΘΛ.Θ.Θ.ΘΘΘ.Θ.ΛΘ..'..ΘΘ.........Θ
ΘΘΘΘ.........ΘΘ.....ΛΘ...Θ.Θ.....ΘΘ.....ΘΛ........2Θ
ΘΘΘΘ.......;.ΘΘ..'..ΘΛ.Θ.Θ.Θ.ΘΘΘ.ΛΘ.;...ΘΘ.......qzΘ
ΘΘΘΘΘΘΛΘΘΘΛΘΘΘΘ.....ΘΛ...Θ...Θ...ΛΘ....;ΛΘΘΘΛΘΘΘΛΘΘΘ
ΘΘΘΘΘΘEΘΘΘEΘΘΘΛ...;.ΘΛΘΘΘΘ.Θ.Θ...+...;..ΘΘΘΘΛΘΘΘΛΘΘΘ
ΘΘΘΘf.jj....cΘΘ.....ΘΛ...Θ.Θ.....ΛΘ.....ΘΘ........mΘ
ΘΘΘΘ.~.~.....EΘ;...;ΛΘ.Θ.Θ.Θ.ΘΘΘ.ΛΘ..'..ΘΛ.........Θ
ΘΘΘΘ~........ΘΘ.....ΘΛ.Θ...Θ...Θ.ΛΘ....;ΘΘ.........Θ
ΘΘΘE....@.~..+...';.ΘΛ.ΘΘΘ.ΘΘΘ.Θ.ΘΛ......+...ΛΛΛ...Λ
ΘΘΘΘ.........ΘΘ.....+......Θ...Θ.ΛΘ..;..ΘΘ.........Θ
ΘΘΘΘ.........EΛ.....ΘΛΘΘΘΘ..ΘΘ.Θ.ΛΘ.....ΛΛ.........Θ
ΘΘΘΘ.......~.ΘΘ....cΘΛ...........ΛΘ....sΘΘ........cΘ
ΘΘΘΘΘEΘΘ.ΘEΘΘΘΘΘΘΛΘΘΘΛΛΛΘΛΛ.ΛΛΘΛΛΛΘΘΘ.ΘΘΘΘΘΘΛΘΘΘΛΘΘΘ
ΘΘΘΞΞΠΞΞ+ΞΞΞΠΞΞΞΠΞΞΞΞΘΘΘEΘΘ+ΘΘEΘΘΘΘΘΘ+ΘΘΘΩΩΩΩΩΩΩΩΩΩΩ
ΘΘΘΞqj..............ΞΘ^........c^ΘΘ....fΘΩ.........Ω
ΘΘΘΞ..............°.ΞΘ..........cΘΘ.....ΘΩ.........Ω
ΘΘΘΠ..........°.....+.............+..'..>.....'....!
ΘΘΘΞ..........°.....ΞΘ...........ΘΘ.....ΘΩ.........Ω
ΘΘΘΞc..........°....ΞΘ^.....h....ΘΘ....cΘΩ.........Ω
ΘΘΘΞΞΠΞΠΞΞΞΠΞΞΞΞΠΞΞΞΞΘΘΘΘEΘΘΘEΘΘEΘΘΘΘEΘΘΘΩΩΩΩΩΩΩΩΩΩΩ
ΘΘΘΞ...ΞΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ...ΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΞ..hΞΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘq..ΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΞ.jgΞΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘh.cΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ
ΘΘΘΞΞΞΞΞΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘΘ`,
    start: '27,32 n',
    push: '32,33 3,2 5,33',
    actors: {
      ghost: '25,1s 32,2s 28,7w 22,11s2',
      mutant:
        '30,13n 24,17sa 22,5s2 15,16s 19,19n2 39,17n2 12,3sa 4,1sa 6,16n 4,7ea2 35,7na 42,7w 50,10wa 43,10sa 47,16w2 4,25e 48,25w 50,23wa2 11,29s2 38,28w2',
      dog: '28,3s 31,19n2 12,21w 5,19s 8,19w2 4,31e',
      guard: '16,23np 38,11sp',
      ss: '15,1s2 39,25n 12,16n2 50,4n 48,19e 39,32w',
      officer: '45,1w2',
    },
    music: 'crypt',
    par: 120,
    ceiling: '#28242c',
    ground: '#78746c',
  },
  {
    name: ['Колодезный двор', 'The Well House'],
    rows: `
AAAPPPPQPPPQPPPQPPPPAAAEAAABAAAKKKKMKKKMKKKMKKKKAAA
AAAPf..............PAc.......sAK...K...Ky..K..cKAAA
AAAP...............QB........~AK..yK..yK...K...KKKK
AAAQ..=*.=.*=..=...PA.........AM...y...........M.cK
AAAP...............+......~...BK...............M..K
AAAP...............PA....'....AK......yK.......KmcK
AAAPfq.............PE.........AK......yK.......KKKK
AAAPPQP+PPPQPPPQPPPPA.........AKKMK+KKKMKKK+KMKKAAA
AAAAADA.ADAAAAAAEAAAA.........AABAA.AAAWWXW.WXWWAAA
AAAA.ha....AAq........................AW.......WAAA
AAAA.......AAj...........'............EX.......WAAA
AAAD...*...AA.........................AW.w..w..XAAA
AAAA.......DB.........................AW.......WAAA
AjjA.......AA..........................+.......WAAA
A..D.......AA......AAEAAABAAAEAA......AW.w..w..WAAA
AjjD...*...AA......AEEEAEEEAEEEA......AW.......XAAA
AAAAa......+.......AE^......q.EA......BX.......WAAA
AAAA.......AA......EE...@...@fEE......AW.w..w..WAAA
AAAA.......AA......AE.........EA...~..AW.......WAAA
AAAA...*...DE......AA.........AA...~..AW.......WAAA
AAAD.......AA......AE.........EA......EX.w..w..XAAA
AAAAj.....aAA......BE...@...@cEB.~....AW.......WAAA
AAAAq.....cAA......AE^........EA......AWm.....cWAAA
AAAAAAADAAAAA......AEE+EEEAEEEEA......AWWWWXWWWWAAA
AAAZZZZΓZZZZB......AEA.AABAAAEAA......BAAAACAAAAAAA
AAAZ..~....ZA............'............AA......cAAAA
AAAZ....~..ZA.........................AA.......AAAA
AAAΓb~.....+...........................+...*...CAAA
AAAZs....~.ZA.........................AA.......AAAA
AAAZ..~...bZA..............~..........AA.......AAAA
AAAZZΓZ.ZΓZZAAAABAAAAEAAA<AABAAAEAA.AAAAACA.ACAAAAA
KKKKKNK+KKKNKKKNKKKKΩΩΩΩΩ.ΩΩΩΩΩPPYP+PPPAABA+ABAAAAA
KcmK..............fKΩ.........ΩPjjc...PA.......AAAA
K..K...............KΩ.........ΩPj.v...YB.......AAAA
Kc.N..k..k..k..k...NΩ....'....ΩY......PA.......BAAA
KKKK..............jKΩ.........ΩP.......+.......AAAA
AAAK..............qKΩ.........ΩP..v...PA.......AAAA
AAAKc.............1KΩ.........ΩPf.....PAb...cbcAAAA
AAAKKKKNKKKNKKKNKKKKΩΩΩΩΩ!ΩΩΩΩΩPPPYPPPPAAAABAAAAAAA`,
    start: '46,34 w',
    push: '3,14 3,33 47,4',
    actors: {
      guard:
        '24,2sp 15,15sp 21,8e 14,21np2 13,28s2 29,22w 21,21sa2 5,2e 14,2s 18,6na2 46,2w 40,5wa 41,1wa 4,11e 42,14wa 46,25s 32,37e 34,32sa 32,34e2',
      ss: '29,6n 25,13e2 28,16e 21,17s 9,6w 5,6e2 4,22n 10,9s2 45,21n 46,9w2 40,26s2 10,37n2',
      dog: '15,9e 5,25w 4,29e',
      officer: '26,19e2 33,2s2 16,37e 4,37n',
      mutant: '9,29n2',
    },
    music: 'march',
    par: 120,
    ceiling: '#383440',
    ground: '#78746c',
  },
  {
    name: ['Два замка', 'The Double Lock'],
    rows: `
WKKKNKKKNKKKKNKKKAAACAAAΩΩΩ!ΩΩΩAAADAAASSSTSSSTSSSSTSSSWWWW
WK1.............KA....cAΩ.....ΩAjj..sAS¦.........n.2¦SWWWW
WK..............NC.....AΩ.....ΩAj....DT.............qSWWWW
WN..k...k...k...KA.....CΩ.....ΩD.....AS......k.......TWWWW
WKg.............+......AΩ.....ΩA......+..............SWWWW
WK..............KA.....AΩ.....ΩA.....AS..............SWWWW
WKc.............KC.....AΩ.....ΩA.....DS¦............¦SWWWW
WKKKKXKKKNKKKNKKKA.....CΩ..'..ΩD.....ASSSTSSSTSSWXWSSSWWWW
WKKK...KKKAAAACAAA.....AΩ.....ΩA.....AAADAAAAWWW...WWWWWWW
WK.......KA.....*......AΩ.....ΩA.....*.....cAW.......WWWWW
WK.......KA............AΩ.....ΩA............AW.w..w..WWWWW
WMKK...KKMC............CΩ.....ΩD............DX.......XWWWW
WK.......KA............AΩ.....ΩA............AW.......WWWWW
WKy......KA............AΩ.....ΩA............AW.w..w..WWWWW
WKy......KA.....AAACAAAAΩΩΩ.ΩΩΩAAAADAAA.....AW.......WWWWW
WMKK.....+......AWWWXWWWCWW>WWXWWWCWWWA......+.......XWWWW
WK.......KA.....CW..............q....WD.....AW.w..w..WWWWW
WK.......KA.....AC..¦..¦..¦..¦..¦..¦.XA.....AW.......WWWWW
WK......fMC.....AW...................WA.....DX.......WWWWW
WMKK...KKKA.....+.....................+.....AWcw..w.qXWWWW
WKy.....jKA.....AW..¦..¦..¦..¦..¦..¦.WA.....AW.......WWWWW
WKc....jjKA.....AW..............f..c.WA.....AWc.....hWWWWW
WKKKKMKKKKA.....CWWWWCWWWXWWWCWWWXWWWWD.....AWWWWXWWWWWWWW
WPPPPQPPPPC.....AWWWWXWWWXWWWXWWWXWWWWA.....DΔΔΔΔWΔΔΔΔWWWW
WPf......PA.....AW..................fWA.....AΔ.......ΔWWWW
WP.......PA.....AW...................WA.....AΔ.......ΔWWWW
WP.=..=..+.......+....'....'....'....<.......+....k..ΔWWWW
WQ.......PA.....AW...................WA.....AΔ.......WWWWW
WP.......PA.....AW...................WA.....AΔ.......ΔWWWW
WP.=..=..QAAA.AAAWWWXWWWXWW.WWXWWWXWWWAAA.AAAW.k..k..ΔWWWW
WP.......PΦΦΦ+ΦΦΦAAABAAAWWW+WWWAAABAAAWWW+WWWΔ.......ΔWWWW
WP.......PΦcx...ΦA..b..AWx...xWAh...gAW.....WΔ.......ΔWWWW
WQf=..=..PΦ.....ΦA.....AW.....WAw....AWd....WΔ.k..k..WWWWW
WP........+......+.....+.......+.....BYd....+........ΔΔΔΔΔ
WP.......PΦ....xΦAs....AW....cWA.....AWd....WΔ......fΔc.cΔ
WP.......PΦ..x..ΦAb....AWx..cxWA...wcAWc...qWΔc......W...Δ
PPPPPQPPPPΦΦΦAΦΦΦAAABAAAWWWXWWWAAABAAAWWWYWWWΔΔΔΔWΔΔΔΔ..cΔ
Pc.jPWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWΔΔΔΔΔ
Ph.jPWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
PPPPPWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW`,
    start: '27,35 n',
    push: '5,7 49,7 53,35 2,36',
    actors: {
      guard:
        '20,24e 29,25w2 20,3sp 21,10wp 12,17n 21,6sp2 35,2sp 36,11np 15,6na 3,20n 2,12na2 4,34w 2,32n2 11,35ea 35,31w 50,8wa',
      ss: '36,24w 12,10w 18,6s2 32,7e 43,9s2 33,16w 29,21w 36,20w2 23,21w3 8,1w 8,20n 2,25e 36,35w2 51,6w 46,1w 52,2w2 52,19n 46,17s2 46,35e2',
      officer: '43,16s2 26,16w 2,5n 4,1e2 46,6n 52,34n',
      dog: '18,31e',
      mutant: '40,35w 43,34n2',
    },
    music: 'steel',
    par: 165,
    ceiling: '#343844',
    ground: '#74747c',
  },
  {
    name: ['Сад статуй', 'The Statue Garden'],
    rows: `
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUj.qUUUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUc.jUUUUUU
UUUVUUUUΣΣΣΣFΣΣΣFΣΣΣFΣΣΣFΣΣΣFΣΣΣFΣΣΣΣUUUVUUUUUUUUUU
Uu....uUΣ...........................ΣUe.....UUUUUUU
U......VF.Σ....Σ....Σ....ΣΣ...ΣΣ....FV......UUUUUUU
V......UΣ.Σ....Σ....Σ...............ΣU..&...VUUUUUU
U......+....&...&...&...&...&...&....+......UUUUUUU
U......UΣ...........................ΣU.....cUUUUUUU
Uuc..cuUΣ...........................ΣUe...feUUUUUUU
UUUVUUUUΣ.ΣΣ...Σ..ΣΣFΣΣΣFΣΣ...Σ.....ΣUUUVUUUUUUUUUU
AAAFAAAAF...&..Σ&.ΣUUUVUUUΣ.&.Σc&...FAAAFAAAAΣΣΣΣΣΣ
A......AΣ.........FU.....UF.........ΣA......AΣ..crΣ
A......FΣ.........ΣU.....UΣ.........ΣF......AΣ...qΣ
F......AΣ.........ΣV&..&.VΣ.........ΣA......Σ.....Σ
A......+....&..Σ&.ΣU.....UΣ.&fΣΣ&....+......Σ.....?
A..*...AΣ.Σ....Σ..FU.....UF.........ΣA..*...Σ.....Σ
A......AF.........ΣU&..&.UΣ........jFA......AΣ....Σ
F......AΣ.........ΣV.....VΣ........jΣA......AΣ....Σ
A......FΣΣΣFΣΣΣFΣΣΣU.....UΣ.ΣΣΣFΣΣΣΣΣF......FΣΣΣΣΣΣ
A......AUUUUVUUUVUUU&..&.UU+UUUVUUUUUA......AUUUUUU
A..*...AUg..........................UA..*...AUUUUUU
Aj.....AU...........................UA......AUUUUUU
Fj.....+...&..&..&..&.%&..&..&..&....+......FUUUUUU
A......AU...........................UA......AUUUUUU
Ac.....AU...........................UAs...qcAUUUUUU
AAFA+AAAUUUUVUUUVUUU&..&.UU+UUUVUUUUUAAFA+AAAUUUUUU
KKMK.KKKΣΣΣFΣΣΣFΣΣΣU.....UΣ.ΣΣΣFΣΣΣΣΣKKNK.KKKUUUUUU
K......KΣ........sΣV.....VΣ.........ΣK......KUUUUUU
K......KΣcΣΣ...ΣΣ.ΣU&..&.UΣ...Σ.....FN..k...KUUUUUU
K......KΣ.ΣΣq..ΣΣ.FUc....UF...Σ.....ΣK......KUUUUUU
M..=...MF...&...&.ΣU.....UΣ.&...&....+......NKKKUUU
K......KΣ.........ΣV&..&.VΣ.........ΣK.gk...K.cKUUU
K......KΣ.........ΣU.....UΣ.........ΣN......K..KUUU
K......KΣ.Σ....Σ..FUh....UF...Σ.....ΣK1....hK.gKUUU
M..=...+....&..Σ&.ΣUUUVUUUΣ.&.Σ.&...FKKKNKKKKKKKUUU
K......KΣ.........ΣΣFΣΣΣFΣΣ.........ΣΩΩΩΩΩΩΩΩUUUUUU
K......KΣ...........................ΣΩ......ΩUUUUUU
K......KΣ...........................ΣΩ......ΩUUUUUU
Mc.=...MF.ΣΣ&..ΣΣ...Σ...&Σ..&.ΣΣ&...ΣΩ..'...ΩUUUUUU
K......KΣ......ΣΣ...Σ....Σ..........<.......!UUUUUU
K......KΣ...........................ΣΩ......ΩUUUUUU
Kf...gfKΣ...........................ΣΩ......ΩUUUUUU
KKKMKKKKΣΣFΣFΣΣΣFΣΣΣFΣΣΣFΣΣΣFΣΣΣFΣΣΣΣΩΩΩΩΩΩΩΩUUUUUU
UUUUUUUUΣ...ΣUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUΣ...ΣUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUΣcccΣUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUΣΣΣΣΣUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU`,
    start: '1,6 e',
    push: '44,15 10,43 43,3 44,33',
    actors: {
      dog: '31,18w 34,5s 35,17w2 13,31s 19,40n2',
      ss: '34,12w 27,6w 21,7e2 12,40w 9,34e 17,28w2 22,34n 9,25n 20,12s2 42,4s2 6,25n 1,25e2 38,20n2 1,41n 43,34n',
      guard: '27,12w 13,17np 31,9wp2 32,41wp 24,17sa 24,27na2 2,20np 42,24np 6,42n 1,32na2',
      officer: '9,28e 25,41s3 16,24e 43,6n 43,17w 38,34n 43,28w2',
    },
    music: 'waltz',
    par: 120,
    ceiling: '#7088a8',
    ground: '#789060',
  },
  {
    name: ['Последняя гвардия', 'The Last Guard'],
    rows: `
AKKKKKAAAAAAAAAAAAAAAAAAAAAAAAAAAAΨΨΨΨΨAAAAAAAAAAAAAAAAA
AKjjhKAAAAAAAAAAAAAAAAAAAAAAAAAAAAΨjjjΨAAAAAAAAAAAAAAAAA
AKc..KAAAAAAAAAAAAAAAAAAAAAAAAAAAAΨj..ΨAAAAAAAAAAAAAAAAA
AK...KAAAAAAAAAAAAAAAAAAAAAAAAAAAAΨ...ΨAAAAAAAAAAAAAAAAA
KKKMKKKKAACAAAΨΨΨΨAΨΨΨDΨΨΨAΨΨΨDΨΨΨAΨΨΨΨAACAAAΩΩΩΩ!ΩΩΩAAA
Ky.....KA...cAΨ.......................ΨAs...AΩ......ΩAAA
K......KA....AΨ.......................ΨA....AΩ......ΩAAA
Mc.....KA....AΨ.......................ΨA....AΩ..'...ΩAAA
KKK..KKMC....CA.a...a...a...a...a...anAC....CΩ......ΩAAA
K......KA....AΨ...*....*....*....*....ΨA....AΩ......ΩAAA
K......KA.*..AΨ.......................ΨA.*..AΩ......ΩAAA
My.....KA....AΨ.......................ΨA....AΩΩΩΩ.ΩΩΩAAA
KKK....+......+.....a...a...ac..a.....+.....CSSTS<SSSAAA
K......KA....AΨ.......................ΨA....AS&c...&SAAA
K......KA....AΨ...*....*....*....*....ΨA....AS......SAAA
K....y.MA....AD.......................DA....AT......TAAA
MKK.yKKKC.*..CΨ.a...a...a...a...a...afΨC.*..AS......SAAA
K1.....KA....AΨ.......................ΨA....CS......SAAA
Ky.....KA....AΨ......................fΨA....AS&....&SAAA
KKKMKKKKA....AΨΨΨΨAΨΨΨDΨΨΨ.ΨΨΨAΨΨΨDΨΨΨΨA....ASSTSS+SSAAA
AAAACAAAA....AAACAAAAAAADA+ADAAAAAACAAAA....AACAAA.AAAAA
A....................AAa.....aAA...................cAAAA
C.........*..........AAc......AA.........*..........CAAA
A....................+.........+....................AAAA
A....................AAa.....aAA....................AAAA
AAAACAAAA....AAACAAAAAAAA...AAAAAAACAAAA....AAACAAAAAAAA
KKKLKKKKA....AAAAΨAAAAΨAA...AAΨAAAAΨAAAA....AKKKMKKKKAAA
Kc....qKC....CA..f...................qAC....CKh.....KAAA
K......LA.*..AΨ..a..a..a.....a..a..a..ΨA.*..AK......KAAA
L..t...KA....AA...*....*....*....*....AA....AKc.....MAAA
K......+......+.......................+.....AMKK..KKKAAA
K......KA....AA..a..a..a.....a..a..a..AA....CK......KAAA
Kf.....KA....AA.......................AA....AKy.....KKKK
KKKLKKKKA....AAAAAΨAAAΨAAA.AAAΨAAAΨAAAAA....AK....y.MchK
WWWXWWWWC.*..CAAAAAAAAAADA+ADAAAAAAAAAAC.*...+...yK.K..K
Wc.....WA....AA...bcbAA|.....|AA......AA....AK......KjjK
Wc.....XA....AA......AD......cDA......AA....AK.....yKKKK
X..w...WA....AA......AA.......AA......AA....CM.....yKAAA
W......+......+......+.........+......+.....AKKK..KKMAAA
W......WA....AA......AA......cAA.....xAA....AKj.....KAAA
Wmg....WA....AA......AA|....h|AAx....fAA....AKj.....KAAA
WWWXWWWWAACAAAAAAAAAAAAAAADAAAAAAAAAAAAAACAAAKKKMKKKKAAA
AAAAAAAAAAAAAAAAAAAAAAA..qAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAf.qAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '26,40 n',
    push: '3,4 24,41 36,4 52,34',
    actors: {
      ss: '34,27e 17,27w 23,27s2 24,21s 1,21e 10,40e2 50,23e 44,21s2 34,7s 32,17e 37,17w 28,7w 30,12w2 37,11w2 21,6w3 6,6s 1,10e2 1,29e 2,36s 4,40e2 47,15e 48,13s 51,40n 51,28n2',
      guard: '36,32w2 10,8sp 10,14sp 18,21w 7,22ep2 41,9sp 42,14sp 4,18na 6,32na2 46,27sa 15,35e 37,35w',
      officer: '29,22w2 33,22s2 24,17w 31,5w3 51,16n2',
    },
    music: 'march',
    par: 135,
    ceiling: '#302838',
    ground: '#78746c',
  },
  {
    name: ['Лестница в небо', 'The Stairway'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAKKKKKAA
AAAAAAAAAAh.cAAAAAAAAAAAAAAAAAAAAAAAAAKq.jKAA
AAAAAAAAAAq..AAAAAAAAAAAAAAAAAAAAAAAAAKg.sKAA
AAAAFAAAAAAFFAAAFAAAFAAAFAAAFAAAFAAAKKKKKKKKK
A^.....^AA...................c.....AK......cK
A......cAA....|....|....|....|.....AK.......K
F.......+.....*....*....*....*.....+....t..qM
A......cAA....|....|....|....|.....AK......jK
A^....h^AA.........................AK......fK
AAAAFAAAAAAAFAAAFAAAFAAAFAAAFAAAFAAAKKMK+KMKK
KKKKNKKKKPPPRPPPRPPPRPPPRPPPRPPPRPPPAABA.ABAA
Kh......KP..f......................PA.x...xcA
K.......KP..^...^...^...^...^...^..PA.......A
N...k....+....*.c..*....*....*......+.......B
K.......KP..^...^...^...^...^...^..PA.......A
K.......KP.........................PA..x....A
KKNK+KNKKPPPRPPPRPPPRPPPRPPPRPPPRPPPAAAABAAAA
ΘΘΛΘ.ΘΛΘΘΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘZZZZΓZZZZ
Θ......gΘΘ........................cΘZ......cZ
Θ.......ΘΘ.........................ΘZ.......Z
Λ.......+...i..i..i..i..i..i..i....+........Γ
Θ;.....cΘΘ.........................ΘZd......Z
Θ;.....;ΘΘ........................fΘZdd....hZ
ΘΘΘΘΛΘΘΘΘΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘZZΓZ+ZΓZZ
ΔΔΔΔWΔΔΔΔWWWYWWWXWWWYWWWXWWWYWWWXWWWWWXW.WXWW
Δ.......ΔW.........................WW.......W
Δ.......ΔW..x...x...x...x...x...x..WW.......W
Wck..k...+....'....'....'....'......+....w..X
Δ.......ΔW..x...x...x...x...x...x..WW.......W
Δ.......ΔWf.....c..................WWc.....mW
ΔΔWΔ+ΔWΔΔWWWYWWWXWWWYWWWXWWWYWWWXWWWWWWWXWWWW
SSTS.STSSSSSTSSSTSSSTSSSTSSSTSSSTSSSUUUUVUUUU
S&.....&SS.........................SUu....quU
S.......SS.........................SU......cU
T.......+.....*....*....*....*.....+........V
Sq.....fSS...¦...¦...¦...¦...¦...¦.SU.......U
S&....c&SS.......................chSUu.....uU
SSTS+STSSSSSTSSSTSSSTSSSTSSSTSSSTSSSUUUUVUUUU
KKMK.KMKKVVVVUVVVUVVVVUVVVVAAAADAAAAΩΩΩΩΩΩΩΩΩ
K.......KV&.............1&VAa....gaAΩ.......Ω
K.......KV..............jqVA......cAΩ.......Ω
Mf=..=..+........%........+........<....'...!
K.......KV...............cVA......nAΩ.......Ω
Kf.....gKV&.............c&VAa....haAΩ.......Ω
KKKKMKKKKVVVVUVVVUVVVVUUVVVAAAADAAAAΩΩΩΩΩΩΩΩΩ
AAAAAAAAAAAAAAAAAAAAAV...VAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAVf..VAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAVqq.VAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAVVVVVAAAAAAAAAAAAAAAAAAA`,
    start: '1,6 e',
    push: '23,44 11,3 40,3',
    actors: {
      guard: '33,5n 27,7np 31,8w2 37,8e2 38,15na 16,15e 14,12sp2 43,26wa2 7,33wa2 7,42n 11,39sa2',
      ss: '21,7w 29,4w2 43,12w2 10,12e 21,11s 6,11s2 26,18w 38,29w 14,26w 22,29e 10,25e2 6,29n2 2,36n 32,34e 26,33w 29,36w2 34,32w3 42,35e 2,43n 5,43n2 22,39s 32,39e 33,43w 33,40s2',
      officer: '43,7w 1,14n 11,29e2 2,26n 20,35w 41,32s2 24,43n',
      mutant: '1,21n 7,22na2 31,22w 10,18sa 21,22w2 42,18w 39,22e2 19,25e',
      ghost: '32,18w2',
    },
    music: 'steel',
    par: 180,
    ceiling: '#5c6c84',
    ground: '#98a0a8',
  },
  {
    name: ['Вершина', 'The Summit'],
    rows: `
AAAAAAAAAAAAAAAAAFFFDFFFAFFFDFFFAAAAAAAAAAAAAAAA
AAc....oAAAAAAAAAFf...........hFAAAAAAAAArrh...A
AA.....gAAAAAAAAAF.............FAAAAAAAAAq.....A
AA......AAAAAAAAAF.............FAAAAAAAAA......A
AA......AAAAAAAAAD.............AAAAAAAAAA......A
AAc.....AAAAAAAAAF...i....i....FAAAAAAAAA......A
AAAA...AAAAAAAAAAF..*......*...FAAAAAAAAAAA...AA
AAAAFCAAAFFFFAFFFF.............FFFDFFFFFAAAFCAAA
AA......AFc...........................fFAg....cA
AA.....wAF.............................FA.....aA
AF......FAci....i....i....i....i....i..FA.....hF
AA..*...AF.............................DF..*...A
AA......AF.............................FA......A
AA......+....*......*......*......*....FA......A
AF......AF.............................FA......F
AA......AFci....i....i....i....i....i..FA......A
AA......FD.............................AF......A
AA..*...AF.............................FA..*...A
AF......AF.............................FA......F
AA......AFj............................FA......A
AAw.....FAqi.*..i...*i....i*...i..*.i...+......A
AA......AF.............................FA.....aA
AF......AF.............................FA......F
AA..*...AF.............................FA..*...A
AA......AF.............................DF......A
AA......FD.i....i....i....i....i....i..FA......A
AFq.....AF.............................FA......F
AA......AF...*......*......*......*....FA......A
AA......+..............................FA......A
AA..*...AF.............................AF..*...A
AF......FA.i....i....i....i....i....i..FA......F
AA......AF.............................FA......A
AAcwn..cAF.............................FAcah...A
AAAFA.AAAFFFDFFFAFFFFDFF.FFAFFFDFFFFAFFFAAFA.AAA
AKKMK+KKMKKKKMKKKAAAFAAA+AAFAAAAWWWWXWWWXWWW+WWW
AK.............fKA|..........h|AWc.............W
AK.............cKA............cAW..............W
AM..=..=..=..=c.MF.............FX..w..w..w..w..X
AK..............KA.............AW..j...........W
AK.........qg..fKA...........c|AWccjhj.........W
KKKKMKKKMKKKKMKKKAAAFAAAFAAAFAAAWWWXWWWXWWWWXWWW
K..mKAAAAAAAAAAAAc..AAAAAAAAAAAAAAAAAAAAAAAAAAAA
K...KAAAAAAAAAAAA...AAAAAAAAAAAAAAAAAAAAAAAAAAAA
Kc.cKAAAAAAAAAAAAc.cAAAAAAAAAAAAAAAAAAAAAAAAAAAA
KKKKKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '24,39 n',
    push: '5,7 44,7 18,40 2,40',
    actors: {
      morgrath: '38,11s',
      ss: '28,1s2 31,8s3 2,29s 2,23n 7,26n2 44,9s 46,31n 46,25s2 12,38s 15,39w2 33,37e 39,38w2',
      officer: '6,32e 41,32n2',
      guard: '3,39n',
    },
    music: 'boss',
    par: 45,
    ceiling: '#8498b4',
    ground: '#b0b8c0',
  },
  {
    name: ['Кондитерская', "The Confectioner's"],
    rows: `
SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSVVVVVSSSSSSSSS
SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSVj.jVSSSSSSSSS
SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSVj.jVSSSSSSSSS
SSSTSSSTSSSTSSSUUUVUUUVUUUVUUUSSSTSSSTSSSTSSSVVVUVVVUVVVUVVV
S....=........SU.....=.......US...=.crruj..fSV.............V
T.............+..............US.......jj....+..............!
S....=.......hSU.......=.....VT....=f.j.....SV.............V
SSSTSS...SSTSSSU...UUUVUUU...US...SSSTSSS..fSVVVUVV...VVUVVV
SSSSSS...SSSSSSU...USSSSSU...US...SSSSSSS...SSSSSSV...VSSSSS
SSSSSS...SSSSSSV...USSSSSU...US...SSSSSSS...TSSSSSV=..VSSSSS
SSSSST...TSSSSSU...VSSSSSV...VT..=TSSSSST...SSSSSSU...USSSSS
SSSSSS...SSSSSSU..=USSSSSU...US...SSSSSSS...SSSSSSV...VSSSSS
SSSSSS...SSSSSSU...USSSSSU...US...SSSSSSS..=SSSSSSV...VSSSSS
SSSSSS...SSSSSSV...USSSSSU...US...SSSSSSS...SSSSSSV...VSSSSS
SSSSST..uTSSSSSU...VSSSSSV...VT...SSSTSSS...TSSSSSU...USSSSS
SSSSSS...SSSSSSU...USSSSSU...USu.....u......SSSSSSV...VSSSSS
SSSSSS...SSSSSSU...USSSSSU..&US.............SjqSSSV...VSSSSS
SSSSSS..uSSSSSSV...USSSSSU...+..............T..SSSV...VSSSSS
SSSSST...TSSSSSU=.=VSSSSSV..gUS...SSTSSSSTSSScjSSSU...USSSSS
SSSSSS...SSSSSSU...USSSSSUjqgUS...SSSSSSSSSSSSSSSSV=..VSSSSS
SSSSSS...SSSSSSU...USSSSSU.jqUS...SSSSSSSSSSSSSSSSV...VSSSSS
SSSSSS...SSSSSSU...USSSSSU..qVT...TSSSSSSSSSSSSSSSV...VSSSSS
SSSSST...TSSSSSV...VSSSSSV...US...SSSSSSSSSSSSSSSSU...USSSSS
SSSSSS..jSSSSSSU...USSSSSU...US...SSSSSSSSSSSSSSSSV..fVSSSSS
SSSSSS..qSSSSSSU...USSSSSU...US...SSSSSSSSSSSSSSSSV..=VSSSSS
SSSSSScjqSSSSSSU=..UUUVUUU...US...SSSSSSSSSSSSSSSSV...VSSSSS
SSSSST.j=TSSSSSVf............VT...TSSSSSSSSSSSSSSSU...USSSSS
SSSSSS..fSSSSSSU............fUS..=SSSSSSSSSSSSSSSSV..qVSSSSS
SSSSSS...SSSSSSU............&US...SSSSSSSSSSSSSSSSV.ngVSSSSS
SSSSSSf.fSSSSSSUf...........fUS...SSSSSSSSSSSSSSSSVfqoVSSSSS
SSSSSSSTSSSSSSSUUUVUUUVUUUVUUUSSTSSSSSSSSSSSSSSSSSVVUVVSSSSS`,
    start: '7,29 n',
    push: '48,3 44,17',
    actors: {
      guard: '6,24n 6,18n 28,19na 28,8wa 41,14wa 34,6sa',
      ss: '8,29n 28,25w 23,28n 43,8w 31,29n2 53,29n 51,22s',
      officer: '16,29n 38,5s 53,16n',
      dog: '18,21n 27,29n',
    },
    music: 'waltz',
    par: 60,
    ceiling: '#6c4858',
    ground: '#b89890',
  },
];
