import type { EpisodeMap } from '../rules/level.ts';

/** The last keep on the mountain, and the general who will not come down. */
export const episode6: EpisodeMap = [
  {
    name: ['Горные ворота', 'The Mountain Gate'],
    rows: `
AAAKKKMKKKΩΩΩΩΩΩAAAAFAAAAAAABAAAKKKNKKKAAAA
KKKKj...cKΩ....ΩA.......cAA...cAK..c.1KAAAA
KgjKj...yKΩ.l..ΩA........AB....AK..t..KAAAA
K..L...fyK!.....<......|fAAq...+......NAAAA
Kh.KK..yKMΩ....ΩA...l....DAww..AK.....KAAAA
KKKK....yKΩΩΩΩΩΩA........AAAA+AAK..t..KAAAA
AAAK.....KAAFAAAA........AAAA.AAN.....KAAAA
AAAK.....KA....AF........AA....AK.....KAAAA
AAAMK...KKA....FAj|....|.AA....AK..t..NAAAA
AAAK.....+.....AAj.......FF.....+.....KAAAA
AAAK..y..KA....AA...l....AA....AK.....KAAAA
AAAKKKMKKKA.l..+.........AA.l..AKNKNKKKAAAA
AAAAAAAAAAA....AA........AA....K...KAAAAAAA
AAAAAAAAAAF....AA.|.......+....Kg.cKAAAAAAA
AAAAAAAAAAA....AA........AA....KKKKKAAAAAAA
AAAAAAAAAAA....FD........AA....AAAAAAAAAAAA
AAAAAAAAAAA.l..AA...l....DF.l..AAAAAAAAAAAA
AAAAAAAAAAF....AA........AA....FAAAAAAAAAAA
AAAAAAAAAAA....AA.|....|.AA....AAAAAAAAAAAA
AAAAAAAAAAA....FF........AA....AAAAAAAAAAAA
AAAAAAAAAAA....AA........FF....AAAAAAAAAAAA
AAAAAAAAAAFcl..AA........AA.l..FAAAAAAAAAAA
AAAWWWXWWWA....AA...l....AA....AAAABAAAAAAA
AAAWmw.cwWA....+.......|.AA....AA....fAAAAA
AAAX.....WA....AA........DF....AA.....BAAAA
AAAW.....+.....FD........AA.....+.....AAAAA
AAAW...w.WA....AA........AAs...AAbb.cbAAAAA
AAAWWW.WWWAAFAAAAAFAA.ADAAAAFAAAAAA.AAAAAAA
AAAPPP+PPPQPPPPPAAEAA+AEAAAAAABAAAA+AAAAAAA
AAAPf..s.......PA^......^AA...........AAAAA
AAAQ.."v.".v"..PA.......cEB.xx.xx.x...BAAAA
AAAPj..v...v....+........AA.xx....x...A..sA
AAAPjj.f.......PA^.....c^AAh.c........B..jA
AAAPPPPQPPPQPPPPAAAAEAAAAAAAAABAAABAAAA.gqA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '20,32 n',
    push: '33,11 3,3 38,32',
    actors: {
      guard:
        '20,2ep 24,7s 18,15e 18,22sp2 12,24ep 11,18s 29,24np 29,18n2 5,1w 8,6sa 8,1sa2 37,10n 27,2s 4,23sa2 37,23w 4,31n 10,30e 14,29sa2 28,29ea 36,32w',
      ss: '18,9s 24,1s2 17,4s3 11,7s2 4,5e 34,2s 30,2n2 8,26w 29,32e2',
      officer: '24,15s 30,8n 37,5s2',
      dog: '36,26w 34,23s2',
    },
    music: 'summit',
    par: 70,
    ceiling: '#3c4048',
    ground: '#98a0a8',
    sky: 'day 17,1',
  },
  {
    name: ['Крепостной вал', 'The Ramparts'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAh.cAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAq..AAAAAAAAAAAAAAA
AAAAAAFAAAAAAFAAAFAAAFAAAFAAAFAAAFFAAFAAAFAAAKKNKKK
AAAAA|..|AA................................sAKch..K
Ac.qF....AA.................................FNgk..N
A...B....+................................j.AK....K
Ah..A|cc|AA...............................qfAK....K
AAAAAAFAAAAAAAFAAAA.AAAFAAA.AAFAAAFAAAFAA.AAAKKK+KK
AAAAAAFAAAKKKKLKKKK+KKKAADA+ADAAWWWWXWWWW+WWWAAA.AA
AAAAA....AK...........KAa.....aAWc..........WA....A
AAAAA....AK..t..t.....LD.......DX..w..w.....WA....A
AAAAA....AL...........KA.......AWj..........XA....A
AAAAF....FK...........KAa....caAWq..........WF....F
AAAAA....AK..t.KLKK+KKKAADA+ADAAWW+WWXWW.w..WA....A
AAAAA....AK....KΣΣΣ.ΣΣΣAΣΣΣ.ΣΣAΣΣΣ.ΣAΣΣW....WA....A
AAAAA....AK....LΣ.....................ΣX....WA....A
AAAAF....FL..tfKΣ...p...p...p...p...p.ΣW.w..XF....F
AAAAA....AK....KA.....................AW....WA....A
AAAAA....AKc...KΣ.....................ΣWm...WA....A
AAAAA....AKKLKKKΣ.....................ΣWWXWWWA....A
AAAAF....FAABAAAΣ...p...p..%p...p...pfΣKKNKKKF....F
AAAAA....AA....AA.....................AKf.jjKA....A
AAAAA....ABc...BΣ....................jΣN....NA....A
AAAAA....AAb..bAΣ...................jjΣK.k..KA....A
AAAAA.....+....+....p...p...p...p......+....+.....A
AAAAF....AA....AΣ.....................ΣK....KA....F
AAAAA....AA...bBΣ....................cΣK1...KA....A
AAAAA....AAA...AΣΣΣAΣΣΣΣAΣΣ.ΣΣAΣΣΣΣAΣΣΣKKNKKKA....A
AAAAA....FPPPCQPPPQPPPPAADA+ADAAΦΦΦΦAΦΦΦAΦΦΦΦF....A
AAAAF....AP........f.fPA^h....^AΦ.c.........ΦA....F
AAAAA....AQ..v..v..v..QD.......DAcx..x..x...AA....A
AAAAA....AP.....v..v.jPA.......AΦ.x..x..x...ΦA....A
AAAAA....AP..........qPA^.....^AΦ...........ΦA....A
AAAAAAFAAAPPP+PPPQPPPPPAADA+ADAAΦΦΦΦAΦΦΦΦ+ΦΦΦAAFAAA
AAAAKKMKKKAAA.AAFAAAFAAAFAA.AAFAAAFAAAFAA.AAAΩΩΩΩΩΩ
AKKKK.y..KA.................................AΩ....Ω
AKc.M...yKA.................................AΩ.l..Ω
AK..L....+..................................<.....!
AKcmKcy..KA.................................AΩ....Ω
AKKKKKMKKKAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAFAAAΩΩΩΩΩΩ`,
    start: '5,5 e',
    push: '13,29 34,3 4,38 4,6',
    actors: {
      guard:
        '42,5wp 35,5wp 28,5wp 32,4e 14,5ep2 37,6wp3 22,27n 7,36sa 5,39ea2 11,19n 14,16n2 43,10wa2 11,23s 14,28wa 21,31w 11,30s2 33,32ea 43,30sa2',
      ss: '39,7w 39,4w2 28,27n 37,27w2 46,4s2 11,13s 41,18s 33,10e 29,13n 26,30s 30,32w2',
      officer: '21,5n 33,7w2 49,4s 24,12n2 40,23s 41,27n2',
      dog: '34,24w 37,17w 30,18w2',
    },
    music: 'summit',
    par: 105,
    ceiling: '#3c4048',
    ground: '#98a0a8',
    sky: 'day 11,4 48,9 5,10 19,15 13,35',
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
    par: 95,
    ceiling: '#28242c',
    ground: '#78746c',
  },
  {
    name: ['Колодезный двор', 'The Well House'],
    rows: `
AAAAPPPQPPPQPPPQPPPAAAAEAAAAAKKKMKKKMKKKMKKKAAAA
AAAAP.............PAs.......AK...K..yK.y.KcKAAAA
AAAAP.............PA........AK.............KAAAA
AAAAQf=*.=.*=..=..+........~AM.............MAAAA
AAAAP.............PA........BK.......y.....KAAAA
AAAAPf............PE...l....AKy..Kyy.K...K.KAAAA
AAAAPPQP+PPQPPPQPPPA........AKKK+KKKMKKK+KKKAAAA
AAAAAADA.AAAAAAABAAA........AEAA.AAAWWXW.WWWAAAA
AAAAAh.a...AAc.....................AW......WWWWW
AAAAA......AA..~...................EX......W.jqW
AAAAA......DB.....~....l......~....AW..w...X..jW
AAAAD..*...AA..............~........+......X..cW
AAAAA......AA.....AAABAAAAEAAA.....AW......WWWWW
Ajj.A......AA.....AEEEEAEEEEEA.....AW..w...WAAAA
Aj..D......+......BE^q....f^EE.....AW......WAAAA
Aj..A..*...AA.....AE.......cEA.....BX......WAAAA
AAAAD......AA.....AA........AA.....AW..w...XAAAA
AAAAA.....aDE.....AE.@...@..EA.....AW......WAAAA
AAAAA......AA.....AE........EA.....AW......WAAAA
AAAAA....acAA.....EE^......^EB.....AWc....mWAAAA
AAAAAAADAAAAA...~.AEE+EEAEEEEA.....EWWWXWWWWAAAA
AAAAZZZΓZZZZB.....ABA.AAAEAAAA.....AAAACAAAAAAAA
AAAAZ~sb..bZA......................AAc.....AAAAA
AAAAΓ......ZA......................AA..*...CAAAA
AAAAZj~~~..+........................+......AAAAA
AAAAZjj...~ZA......................AA......AAAAA
AAAAZZΓZ.ZZZAAAABAAAEAAA<AAABAAA.AAAAACA.AAAAAAA
AAAAKKNK+KKNKKKNKKKΩΩΩΩΩ.ΩΩΩΩPPP+PPPAABA+AAAAAAA
AAAAK............cK!........ΩPc....PA......AAAAA
AAAAK.............KΩ........ΩP.....PA......AAAAA
AAAAN.k..k..k..kq.NΩ...'....ΩY......+......BAAAA
AAAAK............fKΩ........ΩP..v..PA......AAAAA
AAAAK............1KΩ........ΩPf....PA.bbc.cAAAAA
AAAAKKKNKKKNKKKNNKKΩΩΩΩΩΩΩΩΩΩPPPYPPPAAABAAAAAAAA
AAAAAAAAAAAAAAKc.jKAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAKh.jKAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAKKKKKAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '42,30 w',
    push: '43,10 16,33 4,14',
    actors: {
      guard:
        '21,7ep 14,16sp 22,1s 26,10wp2 20,22w2 21,15w 23,19wa2 5,5e 10,5e 15,2ea2 40,2w 34,4wa 42,5wa 5,19e 37,13na 42,22s 30,31e 34,32na 30,28e2',
      ss: '13,10e 14,23e2 27,16w 24,14s 9,1e 5,1e2 5,9e 10,9s2 41,19n 41,8w2 38,22w2 11,32n2',
      dog: '27,4s 5,22s 5,25e',
      officer: '26,14s2 30,1s2 16,31w 5,32n',
      mutant: '9,22s2',
    },
    music: 'march',
    par: 75,
    ceiling: '#383440',
    ground: '#78746c',
    sky: 'night 20,1',
  },
  {
    name: ['Два замка', 'The Double Lock'],
    rows: `
KKKKNKKKKNKKKKAACAAAΩΩΩ!ΩΩAADAAASSSSTSSSSTSSSSW
Kc...........KA...cAΩ....ΩAc.jjAS¦..........¦SW
K............KA....AΩ....ΩA....AS...........2SW
N...k...k....+.....AΩ....ΩA.....+.....k......TW
K............KA....CΩ....ΩD....AS...........nSW
K1...........KC....AΩ....ΩA....DS¦.........q¦SW
KKKKXKKKKNKKKKA....AΩ.'..ΩA....ASSSSTSSSSWXWSSW
KKK...KKAAACAAA....AΩ....ΩA....AADAAAAWWW...WWW
K......KA..........CΩ....ΩD.........sAW......WW
K......KA..........AΩ....ΩA..........AW..w...WW
KKK..KKMC....*.....AΩ....ΩA....*.....DX......WW
My.....KA..........AΩ....ΩA..........AW......XW
K......KA....AACAAAAΩΩΩ.ΩΩAAADAAA....AW..w...WW
K......+.....CWWWWCWWWW>WWWXWWWWD.....+......WW
KKK..KKKA....AW...............fWA....AW......WW
My.....KA....AW................WA....AW..w...XW
Kc.....MC....+...¦..¦..¦..¦.....+....DX......WW
Ky.....KA....AW................WA....AWh.....WW
Kf.....KA....AW...............cWA....AWc....cWW
KKKMKKKKA....CWWWWXWWWCWWWWXWWWWD....AWWWXWWWWW
PPPQPPPPC....AWWWWXWWWXWWWWXWWWWA....DΔΔΔWΔΔΔΔW
P......PA....AW...............fWA....AΔ.....cΔW
P..=...PA....AW..'....'....'...WA....AΔ..k...ΔW
Q......+......+j...............<......+......WW
P......PA....AWjj..............WA....AΔ......ΔW
P..=...PAAA.AAWWWWXWWWW.WWWXWWWWAAA.AAΔ..k...ΔW
P......QΦΦΦ+ΦΦAABAAAWWW+WWAABAAAWWW+WWW......ΔW
P......PΦ.x.cΦA...bAWx..xWAcw.hAW....WΔ......ΔW
Q..=...PΦ...xΦA...bAW...cWA....BY...dWΔ..k...WW
P.......+.....+....+......+....AW....+......gΔW
Pf....fPΦ..x.ΦAs...AWx.cxWAw...AWdd.cWΔf.....ΔW
PPPQPPPPΦΦAΦBΦAABAAAWWXWWWAABAAAWWYWWWΔΔΔWΔΔWΔΔ
WWWWWWWWWWΦ...ΦWWWWWWWWWWWWWWWWWWWWWWWWWWWΔ...Δ
WWWWWWWWWWΦ..jΦWWWWWWWWWWWWWWWWWWWWWWWWWWWΔ..jΔ
WWWWWWWWWWΦsgqΦWWWWWWWWWWWWWWWWWWWWWWWWWWWΔjjjΔ
WWWWWWWWWWΦΦΦΦΦWWWWWWWWWWWWWWWWWWWWWWWWWWWΔΔΔΔΔ`,
    start: '22,30 n',
    push: '4,6 42,6 12,31 44,31',
    actors: {
      guard:
        '15,21e 21,21e2 17,4sp 17,10np 9,16s 10,12sp2 29,8ep 35,9sp 12,1sa 1,18n 5,11na2 1,29n 1,25e2 12,27sa 30,27s 41,7ea',
      ss: '29,21w 10,8e 18,1w2 27,1e 35,16w2 28,15w 23,18w 19,14w2 27,18w3 7,5e 6,17s 2,21s 30,30n2 42,1w 39,5w 37,1w2 44,18n 39,15e2 44,22s2',
      officer: '29,4s2 30,18w 1,4e 4,1e2 44,4w 42,30n',
      dog: '16,27w',
      mutant: '34,29n 33,28s2',
    },
    music: 'alarm',
    par: 100,
    ceiling: '#343844',
    ground: '#74747c',
  },
  {
    name: ['Сад статуй', 'The Statue Garden'],
    rows: `
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUcjqUUUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU..jUUUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU...UUUUUU
UUUUUUVUUUΣΣΣΣFΣΣΣFΣΣΣFΣΣΣΣFΣΣΣFΣΣΣΣUUUVVUUUUUUU
UUUUu...uUΣ........................ΣUe...eUUUUUU
UUUU....cUΣ.ΣΣ...ΣΣ...ΣΣ...Σ....Σ..ΣU....fUUUUUU
UUUV.....+...Σ&..ΣΣ...&...&Σ..&.Σ...+..&..VUUUUU
UUUU.....UΣ........................ΣU.....UUUUUU
UUUUu..cuUΣ........................ΣUe..ceUUUUUU
UUUUUUVUUUΣ........ΣΣΣFΣΣΣΣ........ΣUUUVUUUUUUUU
UUUAAAFAAAF.ΣΣ&..Σ.ΣUUVUUUΣΣ..&.Σ..FAAAFAAAΣΣΣΣΣ
UUUA.....AΣ.ΣΣ.....ΣU....UΣΣ....Σ..ΣA....qAΣ.qrΣ
UUUA.....FΣ........FU....UF........ΣF.....AΣ..cΣ
AAAA.....AΣ........ΣUc&..UΣ........ΣA.....Σ....Σ
AjcF..l..+....&....ΣV....VΣ...&.....+..l..C....?
A..F.....AΣ.ΣΣ...Σ.ΣU....UΣ.....ΣΣcΣA.....Σ....Σ
AqjA.....AΣ........ΣU.&..UΣ.....f..ΣA.....AΣ...Σ
AAAA.....FΣΣΣΣFΣΣΣΣΣU....UΣ.ΣΣΣFΣΣΣΣF.....AΣΣΣΣΣ
UUUA.....AUUUVUUUUVUU....UU+UUUVUUUUA.....AUUUUU
UUUF..l..AUjj&..&..&..&..&..&..&...UA..l.sFUUUUU
UUUA.....AUj..........%............UA.....AUUUUU
UUUA.....+..........................+.....AUUUUU
UUUA....cAU.h&..&..&..&..&..&..&...UA....cAUUUUU
UUUAAA+AAAUUUVUUUUVUU....UU+UUUVUUUUAAA+AAAUUUUU
UUUKKK.KKKΣΣΣΣFΣΣΣΣΣU....UΣ.ΣΣΣFΣΣΣΣKKK.KKKUUUUU
UUUK.....KΣ........ΣU.&..UΣ........ΣK.....KUUUUU
UUUK.....KΣ.Σ....ΣsΣV....VΣ.....Σ..FN.....KUUUUU
UUUM..=..MF.Σ.&..Σ.ΣU....UΣΣ..&.Σ..ΣK..k..NUUUUU
UUUK.....KΣ........FU.&..UF.........+.....KUUUUU
UUUK.....KΣ........ΣU....UΣ........ΣK1....KUUUUU
UUUK.....KΣ........ΣU....UΣ........ΣK....hKUUUUU
UUUM..=..+...Σ&..Σ.ΣUUVUUUΣΣ..&.Σ..FKKKNKKKUUUUU
UUUK.....KΣ........ΣΣΣFΣΣΣΣΣ....Σ..ΣΩΩΩΩΩΩΩUUUUU
UUUK....cKΣ........................ΣΩ.....ΩUUUUU
UUUK.....MF........................ΣΩ.....ΩUUUUU
UUUM..=..KΣ...&...&...&...&...&....<...l..!UUUUU
UUUK.....KΣ.Σ....Σ....Σ....Σ....Σ..ΣΩ.....ΩUUUUU
UUUKf...fKΣ.c......................ΣΩ.....ΩUUUUU
UUUKKKMKKKΣΣΣΣFΣΣFFΣΣΣFΣΣΣΣFΣΣΣFΣΣΣΣΩΩΩΩΩΩΩUUUUU
UUUUUUUUUUUUUUUΣ...ΣUUUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUΣj..ΣUUUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUΣjchΣUUUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUΣΣΣΣΣUUUUUUUUUUUUUUUUUUUUUUUUUUUU`,
    start: '4,7 e',
    push: '42,15 17,39 3,16 40,4',
    actors: {
      dog: '31,13n 31,6w 34,9n2 12,35w 19,36n2',
      ss: '18,17n 28,17w 27,10w2 16,27n 11,27s 25,34e2 14,20e 21,13s 18,23e2 39,5e2 4,12e 8,23n2 41,17n2 6,38n 37,26e',
      guard: '33,17w 21,8ep 25,6sp2 16,31sp 24,18ea 24,26na2 5,21np 40,22wp 6,33s 4,26ea2',
      officer: '34,38n 15,38n3 22,31n 41,8w 40,12e 39,30s 37,31n2',
    },
    music: 'waltz',
    par: 75,
    ceiling: '#48464c',
    ground: '#94948a',
    sky: 'dusk 11,5 27,25 44,12',
  },
  {
    name: ['Последняя гвардия', 'The Last Guard'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAj.qAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAc.jAAAAAAAAAAA
AAAKKKMKKKAACAAΨΨΨΨAΨΨΨDΨΨΨΨAΨΨΨDΨΨΨΨAACCAΩΩΩ!ΩΩΩAAAA
AAAK.cyjjKA...AΨ.............f...f.cΨAs..AΩ.....ΩAAAA
AAAK.....KA...AΨ.a...a...a...a...a..ΨA...AΩ.....ΩAAAA
AAAK....yMC...CA....................AC...CΩ..'..ΩAAAA
AAAMK...KKA.*.AΨ....*....*....*.....ΨA.*.AΩ.....ΩAAAA
AAAK.....KA...AΨ....................ΨA...AΩ.....ΩAAAA
AAAK.....KA...AΨ.a...a...a...a...a..ΨA...AΩΩΩ.ΩΩΩAAAA
AAAK.....+.....+....................+....CSSS<SSSAAAA
AAAKKy..KKA...AΨ....................ΨA...AS&...&SSSSS
KKKM....yKA...AΨ....*....*....*.....ΨA...AS.....S..cS
KqjK.....MA.*.AD.a...a...a...a...a..DA.*.AT.....T...S
K..L.....KC...CΨ....................ΨC...ASc....S..gS
KjcKy1...KA...AΨ............qj.....nΨA...CS&....SSSSS
KKKKKKMKKKA...AΨΨΨAΨΨΨΨDΨΨ.ΨΨAΨΨΨDΨΨΨA...ASSTSS+SAAAA
AAAAAAACAAA...AAACAAAAAADA+AAAAAAACAAA...AACAAA.AAAAA
AAAAc................AAa...caAAc................AAAAA
AAAC........*........+........+........*........CAAAA
AAAA.................AAa....aAA.................AAAAA
AAAAAAACAAA...AAACAAAAAAA...AAAAAACAAA...AAACAAAAAAAA
AAAKKKLKKKC...CAAAΨAAAΨAA...AAAΨAAAAAC...AKKKMKKKAAAA
AAAKc....KA...AA....................AA...AK...ycKAAAA
AAAK.....KA...AA..a..a..a.....a..a..AA...CK.....KAAAA
AAAL..t..+..*..+..f.*....*....*.....+..*.AM.....KAAAA
AAAK.....KA...AA..a..a..a..a..a..a..AA...AKK..yKMAAAA
AAAKf....KA...AA....................AA...AK....yKAAAA
AAAKKKLKKKC...CAAAΨAAAAΨAA.AAΨAAAΨAAAC...AK.....KAAAA
AAAWWWXWWWA...AAAAAAAAAADA+AAAAAAAAAAA....+.....KAAAA
AAAWcqj..WA...AAc....AA|....|AA....fAA...AKK...KKAAAA
AAAW.....WA.*.AA....bAA.....cAA....xAA.*.AK.....MAAAA
AAAX..w..+.....+.....+........+.....+....CM.....KAAAA
AAAW.....WA...AA.....AA.....hAA.....AA...AK.....KAAAA
AAAWmc...WA...AA....bAA|...c|AA.x...AA...AK..yyhKAAAA
AAAWWWXWWWAACAAAAAAAAAAADDAAAAAAAAAAAAACAAKKKMKKKAAAA
AAAAAAAAAAAAAAAAAAAAAAA...AAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAj..AAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAgh.AAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '25,34 n',
    push: '3,14 24,35 48,13 40,3',
    actors: {
      ss: '17,23e 34,23w 16,27n2 27,18s 5,18e 13,4s2 40,14s 40,32w2 32,14w 34,7w 28,5s 25,15e 32,4w2 29,10w2 18,15n3 5,5s 8,5s2 4,25s 5,32w 4,30e2 44,11e 43,13e 46,24s 43,34n2',
      guard: '28,23s2 12,8sp 12,15sp 19,18s 12,33np2 39,8sp 46,19wp 5,15na 8,23sa2 47,34na 16,30e 35,30w',
      officer: '24,18s2 33,18w2 22,5n 35,11w3 43,12s2',
    },
    music: 'march',
    par: 80,
    ceiling: '#302838',
    ground: '#78746c',
  },
  {
    name: ['Лестница в небо', 'The Stairway'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAq.fAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAq..AAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAFAAAAAAAFFAAFAAAFAAAAFAAAFAAAKKKMKKKKAAA
A^...h^AA..................c...AK.....fKKKK
F.....cAA...l....l....l....l...AK..t...M.cK
A......+....|....|....|....|...+.......M..K
A^...c^AA......................AK.....cK.gK
AAAFAAAAAAAFAAAFAAAFAAAAFAAAFAAAKKMK+KKKKKK
KKKNKKKKPPPRPPPRPPPRPPPPRPPPRPPPAABA.AAAAAA
K..h...KPc.....................PAx.....AAAA
N..k...KP..^l..^.l.^..l^...^...PA......BAAA
Kj......+..^...^...^...^...^....+......AAAA
Kj.....KP..f...................PAcx..x.AAAA
KKNK+KKKPPPRPPPRPPPRPPPPRPPPRPPPAAABAAAAAAA
ΘΘΛΘ.ΘΘΘΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘΘΛΘΘΘΛΘΘΘZZZΓZZZZAAA
Θ;.....ΘΘ.....................cΘZ.dcd..ZAAA
Λ;.....ΘΘ......................ΘZ......ΓAAA
Θ......+...i..i..i..i..i..i....+.....jhZAAA
Θ;q...cΘΘ..............f......gΘZ....jdZAAA
ΘΘΘΛΘΘΘΘΘΘΘΛΘΘΘΛΘΘΘΛΘΘΘΘΛΘΘΘΛΘΘΘZZΓZ+ZZZAAA
ΔΔΔWΔΔΔΔWWWXWWWYWWWXWWWWYWWWXWWWWWXW.WWWAAA
Δ......ΔW...f..................WW......WAAA
W..k...ΔW..xl..x.l.x..lx...l...WW..w...XAAA
Δ.......+..x...x...x...x...x....+......WAAA
Δc.....ΔW..c...................WWm....cWAAA
ΔΔWΔ+ΔΔΔWWWYWWWXWWWYWWWWXWWWYWWWWWWXWWWWAAA
SSTS.SSSSSSTSSSTSSSTSSSSTSSSTSSSUUUVUUUUAAA
S&....&SS..................qc..SUu....uUAAA
Tf.....SS...¦...¦l..¦.l.¦..l¦..SU.....qVAAA
Sjjj...+.......................+.......UAAA
S&c...&SS.....................hSUu...cuUAAA
SSTS+SSSSSSTSSSTSSSTSSSSTSSSTSSSUUUVUUUUAAA
KKMK.KKKVVVUVVVUVVVVUVVVAAADAAAAΩΩΩΩΩΩΩΩAAA
K......KV&...........c&VAa...caAΩ......ΩAAA
M..=...KV......%......1VA.....hAΩ..l...ΩAAA
K......+...............+.......<.......!AAA
Kf....fKV&...........c&VAa..qnaAΩ......ΩAAA
KKKMMKKKVVVUVVVUVVVVUVVVAAADAAAAΩΩΩΩΩΩΩΩAAA
AAK...KAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAK..cKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAKc.cKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAKKKKKAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '1,5 e',
    push: '12,3 39,6 4,38',
    actors: {
      guard: '28,4e 19,5ep 25,4w2 37,7e2 33,13na 19,10w 25,12np2 33,22ea2 6,29wa2 6,37n 11,37wa2',
      ss: '24,7w 13,7w2 38,10w2 13,12e 9,11e 5,10s2 19,16w 38,25n 11,25e 18,23e 14,23w2 6,22s2 1,29e 28,31w 21,28w 15,28s2 30,29s3 38,29w 2,37n 1,36e2 19,35w 27,34s 29,37w 29,34s2',
      officer: '38,5w 1,13n 10,22e2 1,23e 26,28w 37,31w2 13,34w',
      mutant: '3,19n 6,16wa2 26,16w 11,19wa 30,19w2 38,16s 37,19w2 26,22w',
      ghost: '23,16s2',
    },
    music: 'summit',
    par: 95,
    ceiling: '#3c4048',
    ground: '#98a0a8',
    sky: 'dusk 9,4 1,4 36,9',
  },
  {
    name: ['Вершина', 'The Summit'],
    rows: `
AAAAAAAAAAAAAAFFFFAFFFDFFFFAAAAAAAAAAAAAAAAAA
Ac..goAAAAAAAAFc.........cFAAAAAAAA...rrAAAAA
A.....AAAAAAAAFi....i....iFAAAAAAAA....qAAAAA
A.....AAAAAAAADg.........fAAAAAAAAA....hAAAAA
A....cAAAAAAAAF...........FAAAAAAAA.....AAAAA
AA...AAAAAAAAAF...........FAAAAAAAAA...AAAAAA
AAACAAAFFFFAFFF...........FFFDFFFFAAACAAAAAAA
A.....AF..i.hlfi....i....icl..i..FAh...hAAAAA
A.....FA.........................FA.....AAAAA
F.....AF.........................FA.....FAAAA
A.....AF.........................DF.....AAAAA
A..l..+..........................FA..l..AAAAA
A.....AFc.i....i....i....i....i.cFA.....AAAAA
F.....AF.........................FA.....FAAAA
A.....AF.....l......l......l.....AF.....AAAAA
A.....FD.........................FA.....AAAAA
A.....AF.........................FA.....AAAAA
F..l..AF..i....i....i....i....i..FA..l..FAAAA
A.....AF..........................+.....AAAAA
A.....AF.........................FA.....AAAAA
A.....FA.........................FA.....AAAAA
A.....AF.....l......l......l.....DF.....AAAAA
F.....AFc.i....i....i....i....i.cFA.....FAAAA
A..l..AF.........................FA..l..AAAAA
A.....+..........................FA.....AAAAA
Aj...wAF.........................FA.....AAAAA
Fj...cFD............c............AFa....FAAAA
Agj...AF..i....i.........i....i..FAc....AAAAA
Acw.wnAF.........................FAaq.acAAAAA
AAA.AAAFFFFDFFFFAFFF.FFFDFFFFAFFFFAAA.AAAAAAA
KKK+KKMKKKMKKKAAAFAA+AAFAAAWWWXWWWXWW+WWWAAAA
K...........fKA|.........|AWc.c.........WWWWW
M.....=..=..cMF..........hFXhqw..w..w...X.jjW
K...........qKA..........cAW............X..cW
K.........c.fKA.........c|AWc...........W..hW
KKKKMKKKKMKKKKAFAAFAAAFAAAAWWWWXWWWWXWWWWWWWW
AAAAAAAAAAAAAA...AAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAc.gAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '20,34 n',
    push: '3,6 37,6 15,35 40,33',
    actors: {
      morgrath: '25,4s',
      ss: '30,9s2 17,3s3 1,24n 1,18n 1,28n2 39,27s 38,7s 38,13s2 12,34n 1,33n2 28,33e 34,34n2',
      officer: '5,28n 38,21n2',
      guard: '7,34w',
    },
    music: 'boss',
    par: 45,
    ceiling: '#4c4e58',
    ground: '#b0b8c0',
    sky: 'day 15,1 1,7 35,7',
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
    par: 45,
    ceiling: '#6c4858',
    ground: '#b89890',
  },
];
