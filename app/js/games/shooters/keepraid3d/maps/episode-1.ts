import type { EpisodeMap } from '../rules/level.ts';

/** Out of the dungeon, up through the castle, to its commandant. */
export const episode1: EpisodeMap = [
  {
    name: ['Темница', 'The Cells'],
    rows: `
GGJGGGGIGGGGIGGKKKKLKKKKMKKKGGGGGG
G.;'GG...GGjysGKw.........fwG...cG
J...+.....+j..IKc...........L...jG
Gc.~GG.'.GGj.;GM...t...t....G..qjG
GGJGGI...IGGIGGK.....*......KGGGGG
GGJGGG...GGGJGGK............KGGGGG
Gy..GG...GG.$.GK............MGGGGG
I...+..'..+...JL...t...t....KGGGGG
G...GG...GG..fGK...........wKGGGGG
GGJGGI...IGGIGGK.....*.KKMKKKGGGGG
GGIGGG...GGGJGGK.......KΩΩΩΩΩΩΩΩΩΩ
G.,.GG.'qGG..cGM...t...LΩ........Ω
I...+.....+..zJK.......KΩ...'....Ω
Gs.yGG...GG...GKw......K!........Ω
GGIGGG...GGGJGGKKKLKKK.KΩΩΩΩΩ.ΩΩΩΩ
AAADAA...AACAAADAAACAA+AAACAA+ACAA
Ab.....................AA........A
A......................AA........A
C...*....*....*....*...+........bC
A......................AA...'...fA
Ab...................cbAA.....b.qA
AACAAACAAADAAACAA+AADAAAA...AACAAA
A...AGGGGGAAABAAA.AAEAAAC...AGGGGG
A...AAAAAAA...;......bbAA...CGGGGG
Aj..AAc...E..........sbBA...AGGGGG
AqjhAAm...Bj...........AA...AGGGGG
AAAAAAc...Ajj...;.....hAA.:.AGGGGG
GGGGGAAAAAAAAAEAAAABAAAAAACAAGGGGG`,
    start: '1,2 e',
    push: '28,2 2,21 10,25',
    actors: {
      dog: '12,3w 13,11w2 21,26w 13,25e',
      guard:
        '1,8ea 2,13n2 7,10sp 8,5s 18,20n 21,16w 2,19ep 12,19w2 27,3s 18,1s 17,9e 23,8sa 23,1s3 26,25w 32,19w 25,16sa2 11,23e3',
    },
    music: 'march',
    par: 50,
    ceiling: '#2c2e38',
    ground: '#6c6860',
  },
  {
    name: ['Винные погреба', 'The Wine Cellars'],
    rows: `
AAAAEAAAEAAAAAAAAEAAAAAAAAAEAAAAEAAAA
A.......b..cAA.~......AA.......c....A
E...'...'...AA........BE.b.b.b.b.b..E
A...........+.........AA............A
A........b..AA...'....AA.b.bgb.b....A
AAAAEAAAAEBEEA........+.....AAEAA+AAA
AAAAAAAAE...EE........AA.b.bABBAB.BBB
AAAAAAAAE...EA........AE....EB..b...B
AAAAAAAAEj..EA...'....EA.b.bAB......B
AAAAAAAAEjjqEA........AA...fAA..'...A
AAAAAAAAEEEEEA........AAAEAAAB......B
EEEEBEEEBEEEEB........AAAAAAAB......B
E.........~.EA...'....AAAAAAAB..'...B
E.........~.EA.......~BAA.rgAAj.....A
B.....'......+.......jAAA..oABq.....B
E.i~..i...i.EA.......qAAA...ABb....hB
E......EEBEEEAAEAA+ABAAAA...ABBAB+BBB
E~.....EAAAAAAADAA.AAAAAADMAAKKMK.KKK
B..~..'BA...................AKe...ceK
Esi...iEA...................AM......K
E......EA..b..b..b..b..b....AK......K
E......+...b..b..b..b..b....+...k...M
B.~...'EA..b..b..b..b..b....AK......K
E.i...iBA..b*.b..b*.b..b*...AL......K
Eq....cEA..b..b..b..b..b....AKe...feK
EEEBEEEED..b..b..b..b..b....DKKLK+KKK
AAAAAAAAA..b..b..b..b..b....AΩΩΩΩ.ΩΩΩ
AAAAch..A..b..b..b..b..b....A!......Ω
AAAA....B...................AΩ..'...Ω
AAAAcq..Af..............c.qcAΩ......Ω
AAAAAAAAAAAAAAAADAAAAAAADAAAAΩΩΩΩΩΩΩΩ`,
    start: '6,1 s',
    push: '10,5 8,28 26,17',
    actors: {
      dog: '8,4w 35,14n 1,12e 1,24n2',
      guard:
        '21,14w 16,14wp 35,1w 30,4w 35,4wa 26,9n2 30,14e2 2,20e 6,24n 12,28s 26,28w 19,29n 26,22sp 9,18ea 16,23n2 32,24n',
      officer: '10,23e 27,25w3 34,21w',
    },
    music: 'sneak',
    par: 45,
    ceiling: '#2c2e38',
    ground: '#70604c',
  },
  {
    name: ['Кухни и людская', 'Below Stairs'],
    rows: `
PPPPPPPPPAAAAAPPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPAgj.APPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPAh..APPPPPPPPPPPPPPPPPPPPPPPP
PPPPPPPPPA...APPPPPPPPPPPPPPPPPPPPPPPP
ΩΩΩΩΩΩΩAAAABAAAAAPPRPPPPPPPPPPPPPPPPPP
Ω.....ΩA^......^AP.jjPP..........x...P
Ω..'..ΩA........+....PP..............P
!.....+.........AP...RP..............P
Ω.....ΩA........AP...PP1bcb..........P
ΩΩΩΩΩΩΩA........DR...PPPPPPPPPPPP....P
PPPPPPPD........AP.*.PPPPPPPPPPPP....P
PPPPPPPA........AP...P.......gqPPb...P
PPPPPPPAc........<...Q........qPP....P
PPPPPPPA^.....g^AP...P.........PPx.b.P
PPPPPPPAAAADAAAAAP...PPPPPPPPPPPPPPP+P
PPPPQPPPQPPPQPPPPR...PKKKKKKKLKKKKKK.K
Pc..f...f.......PP.*.PKa.............K
P...v...v...v...PP...RK..............K
P...............QP...PK..............K
Q..."..."..."...PR...PK..=...=...=...L
P...............PP...PK.............sK
P....*..t.*.....PP...PK....*....*....K
P...............+..*..+..............K
P..."..."..."...PP...PK..=...=...=...K
Q...............PP...PK..............K
P...............QR...RL.............jK
P...v...v...v...PP...PK............jjK
Pq..............PP...PKa.........c.faK
PPPQPPPZΓZPPQPPPPPP..PKKKLKKKKKKKKLKKK
ZZZΓZZZ...ZZΓZZZZPP..PPPPQPPPQPPPPQPPP
Zs..~...........ZP...PP.............hP
Zb.......~.~....ZP...PP.x..x..xxgx...P
Γ...............+.....+....x..xx.x...Q
Z...............ZP...PP..............P
Zh.....b~b.~...gZP..cPP.............cP
ZZZZΓZZZΓZZZΓZZZZPPPPPPPPQPPPQPPPPQPPP`,
    start: '19,34 n',
    push: '21,12 8,28 11,4',
    actors: {
      guard:
        '19,7sp 20,13s 18,19s2 1,27e 2,18e 12,27na 9,16w2 34,17w 35,25w 29,26s 23,24na2 29,20w3 36,33w 30,30wa 31,34w2 24,5e 32,8sa 10,34n 15,10n 10,5e2 14,5sa3',
      dog: '6,23e 1,34e 15,33n',
      officer: '24,16s 36,20n3 9,11e',
    },
    music: 'march',
    par: 85,
    ceiling: '#3c342c',
    ground: '#8c7458',
  },
  {
    name: ['Казармы', 'The Barracks'],
    rows: `
AAAAAKKKKMKKKKKKLKKAAAADAAAAAKKLKKKKKKMKKKKAAAAA
AAAAAK..y...fKK...KA........AK...KKyyy....KAAAAA
AAAAAK......yKK...KA........AK...KK.......KAAAAA
AAAAAM...*..cML...KA.i....i.AK...LM...*..1KAAAAA
AAAAAKKKy.yKKKK...LD........DL...KKKK...KKMAAAAA
AAAAAK.......KK...KA...*....AK...KK.y.....KAAAAA
AAAAAK.......+....KA.i....i.AK....+.......KAAAAA
AAAAAK.y.*...KK...KA........AK...KK.y.*...KKKKKK
AAAAAMKK..yKKMK....+........+....KMKKy..KKK..gcK
AAAAAK......gKL...KA.i....i.AK...LK.......N....K
AAAAAK..y....KK...KA...*....AK...KKc...yjqK...mK
AAAAAKKKKMKKKKK...LA........AL...KKKKKMKKKKKKKKK
AAAAAKKKLKKKLKK...KD.i....i.DK...KKLKKKLKKKAAAAA
AAAAAK.....'......KA........AK.....'....jjKAAAAA
AAAAAL............KA........AK............LAAAAA
AAAAAKf...........LA........AL............KAAAAA
AAAAAKKKLKKKLKK...KAADAA.ADAAK...KKLKKKLKKKAAAAA
AAAAAKKKKNKKKKK...KAADAA+AAAAK...KKKKKNKKKKAAAAA
KKKKKK.......KL...KA|......|AK...LKw.....cKKKKKK
Kqqc.K.......NK...KA.......cDK...KN.......K.gjhK
Kj...L...*.y.KK...LA........AL...KK...t...L....K
Kj...KKK...KKKK...KA|.....s|AK...KKw......K...hK
KKKKKKy......+....KAAAAA<ADAAK....+.......KKKKKK
AAAAAK.......KK...KΩΩΩΩΩ.ΩΩΩΩK...KK.......KAAAAA
AAAAANcy.*.y.NL...L!........ΩL...LN...t...NAAAAA
AAAAAKKK...KKKK...KΩ...'....ΩK...KK.......KAAAAA
AAAAAKyqjy..fKK...KΩ........ΩKs..KKw.....hKAAAAA
AAAAAKKKKNKKKKKKLKKΩΩΩΩΩΩΩΩΩΩKKLKKKKKKNKKKKAAAAA`,
    start: '23,21 n',
    push: '5,20 42,9 42,20',
    actors: {
      guard:
        '27,1s 21,4s 22,10np 27,7s2 16,24np 6,15e 15,16n2 31,24np 40,13e 34,13na2 6,9e 6,2e 12,9s2 12,1sa 41,1w 35,2sa 38,10na 41,5w2 8,18s 11,26na 6,24e2 38,26n 41,18w 35,19s',
      officer: '20,1s2 41,10w 41,24w2',
    },
    music: 'drill',
    par: 85,
    ceiling: '#38322c',
    ground: '#80705c',
  },
  {
    name: ['Оружейная', 'The Armoury'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAg.hAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAj..AAAAAAAAAAAAAAAAAAAAAAAAA
AAADAAAAAAACAACCAAAACAAACAAAKKKMKKKKAAAAA
Aa....aAA..w.....w..w..wqjwAKe...geKAAAAA
A.....cAA.................fAK.....fA...jA
D......+....*....*....*....+...k...B...qA
A......AA.................wAK.....2A..gqA
Aa....aAA.w..w..w..w..w...cAKe....eKAAAAA
AAADAAAAAAACAAACAA+AAACAAAAAKKKMKKKKAAAAA
AAABAAAAWWWXWWWXWW.WWWXWWWWWAAADAAAAAAAAA
A......AW..................WA.....hAAAAAA
A......BX..................WA......AAAAAA
B..x...AW..................XD.a..a.AAAAAA
A..*...+....WWXWWW>WWXWW...WA..*...DAAAAA
A......AW...WWWXWW.WXWWW...WA......AΩ!ΩΩΩ
A..x...AW...WWhw.w.w.wWW...WA......AΩ...Ω
B......BX...XW........WX...XD.a..aqAΩ...Ω
A......AW...WW.......wWW...WA......AΩ...Ω
A..x...AW...WXw..'...cXW...WA..*...<..'.Ω
A......AW...WW.......wWW...WA......AΩ...Ω
B......BX...XWw.......WX...XD.a..a.AΩ...Ω
A..x...AW...WWc..w.wnwWW...WA......AΩ...Ω
A......AW...WWWWWXWWWWWW...WA......DΩΩΩΩΩ
A..*...AW...WWWXWWWWXWWW....+..*...AAAAAA
B..x...BX..................WA.a..a.AAAAAA
A......AW..................XD......AAAAAA
A.....cAWs.................WA......AAAAAA
AABA+AAAWWWXWWWXWW.WWWXWWWWWAAADAAAAAAAAA
KKLK.KKKAAACAAACAA+AAACAAAAAAAABAAAAAAAAA
K......KA..............w..cAA......AAAAAA
K.....yKA.................wAA.x..xcA...oA
Ly.*...+...t*..t.*.t..*t...+.....x.D...rA
Ks....yKA..................AA......A....A
Kqyj..1KA..fw...........w..AA.....hAAAAAA
KKKLKKKKAAACAAACAAAACAAACAAAAAABAAAAAAAAA`,
    start: '3,4 s',
    push: '35,6 35,32 14,3',
    actors: {
      guard:
        '25,7w 19,6n 12,7ep 31,8e 30,4sa 1,25e 2,18w 1,11ea 6,24n2 31,18w 29,25na2 6,34n 3,30ea 6,30wa2 9,34e 26,33w 20,33wp 14,34e2 33,30wa 34,34n 17,26ep 10,26ep 25,26n2',
      officer: '24,4w2 34,5w 1,34n 9,20n3',
      ss: '33,12n 34,27w3 15,21s 20,22n2',
      dog: '29,33n 34,33w2',
    },
    music: 'steel',
    par: 90,
    ceiling: '#2c2e38',
    ground: '#6c6860',
  },
  {
    name: ['Библиотека', 'The Library'],
    rows: `
KKKKKKKKKKKKKKKKKKKΨΨΨΨΨKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKKKKKKKΨc.cΨKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKKKKKKKΨ..cΨKKKKKKKKKKKKKKKKKKKK
KKKKKKKLKKKMKKKLKKKΨΨAΨΨKKKNKKKNKKKNKKKOOOOO
KKKKK............fKΨ...ΨKe..........geKO.hqO
KKKKK.............MA...ΨK............cKO..qO
KKKKM..O...O...O..KΨ...AN.............O....O
KKKKK..O...O...O..+....ΨK.............M....?
KKKKK.............KΨ.*.ΨK.............O....O
KKKKK............cKΨ...+....*..k.*....KO...O
KKKKKKKLKKKMKKKLKKKA...ΨK.............KOOOOO
OOOOOOOKOOOKOOOKOOOΨ...ΨK.............NKKKKK
Oc..Of............OΨ...AN.............KKKKKK
Om..K.............OΨ.*.ΨK............fKKKKKK
Oc..O..O..O..O....KΨ...ΨKe..........heKKKKKK
OOOOK..O..O..O....OA...ΨKKKNKKKNKKKNKKKKKKKK
KKKKO..O..O..O....OΨ...ΨOOOKOOOKOOOKOOOKKKKK
KKKKO..O..O*.O.*..OΨ...AO..O.....O....OKKKKK
KKKKO..O..O..O.....+.*.ΨK..O.....O....OOOOOO
KKKKO..OjjO..O....OΨ...ΨO..O..O..O..O.O...cO
KKKKK..Oj.O..O....OΨ...+...O..O..O..O.M...cO
KKKKO.sO..O..O....KA...ΨO..O..O..O..OcO..ggO
KKKKO.............OΨ..jAK..O..O..O..O.OOOOOO
KKKKOc............OΨ.jqΨO...........O.KKKKKK
KKKKOOOKOOOKOOOKOOOΨΨ<ΨΨOOOOKOOOOO..O.OKKKKK
KKKKΩΩΩΩΩΩΩΩΩΩAAADAAA.AADAAADAAAOO..O1OOKOOO
KKKKΩ........ΩA................AOO..OjjO...O
KKKKΩ........ΩA.u..u..u..u..u..AKO..O.jO...O
KKKK!...'.....+..*....*....*...DOO..O..O...K
KKKKΩ........ΩAqu..u..u..u..u..AO...O......O
KKKKΩ........ΩA.............c..AO.........hO
KKKKΩΩΩΩΩΩΩΩΩΩAAAADAAADAAAADAAAAOOOKOOOOKOOO`,
    start: '5,6 e',
    push: '38,7 38,20 4,13 21,3',
    actors: {
      guard:
        '21,21np 21,6n2 22,10n 11,21ea 5,23n 8,14ea 12,16ea2 9,18s 35,12w 29,14w 36,30wa 37,21wa 28,17s 31,23wa2 15,29e',
      officer: '22,15n 5,18n 5,12e3 36,6n 42,26w 24,30n2',
      ss: '31,4w2 37,25w3 29,28w 28,30w2',
    },
    music: 'sneak',
    par: 65,
    ceiling: '#40342c',
    ground: '#7c5c40',
  },
  {
    name: ['Часовня воронов', 'The Raven Chapel'],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAUUUUU
UUUVUUUUΩΩΩΩΩΩΩAAAAΨAAAAAAAAAAAAUUUVUUUU...U
U^c...^UΩ.....ΩA........AUUUUUAAU^h....V..jU
Uf.....UΩ.....ΩA........AU.qrUAAUc.....U.hgU
U......V!..'...<...*....U...qUAAV......UUUUU
V......UΩ.....ΩA........D....UAAU......VAAAA
U......UΩ.....ΩD........U....UAAU......UAAAA
U..&...UΩΩΩΩΩΩΩA........AUUUUUAAU..&...UAAAA
U......VAAAADAAA........AAAΨAAAAV......UAAAA
U......UA..........*...........AU......UAAAA
V......UA......................AU......VAAAA
U......+........................+......UAAAA
U......UA.i..................i.AU......UAAAA
U^....^UA......................AU^....^UAAAA
UUUVUUUUAAAAΨAAA...*....AAADAAAAUUUVUUUUAAAA
AAAAAAAAAAAFAAAA........AAAAFAAAAAAAAAAAAAAA
AAAAAAAAAs....AA........AAqj...AAAAAAAAAAAAA
AAAAAAAAA.....AΨ........ΨA.....AAAAAAAAAAAAA
AAAAAAAAF.....FA........AF.....FAAAAAAAAAAAA
AAAAAAAAA..'..AA...*....AA..'..AAAAAAAAAAAAA
AAAAAAAAA.....AA........AA.....AAAAAAAAAAAAA
AAAAAAAAA.....AA........AA.....AAAAAAAAAAAAA
ΘΘΘΛΘΘΘΘF.....+..........+.....FΘΘΘΛΘΘΘΘAAAA
Θ;.;...ΘAi.'.iAA........AA..'..AΘ..;jjjΘAAAA
Θ1.....ΘA.....AA...*....AA.....AΘ.....;ΘAAAA
Λz.....+......FD........DF......+.....;ΛAAAA
Θz.....ΘA.....AA........AA.....AΘ......ΘAAAA
Θ;f....ΘA.....AA........AA....cAΘhz...cΘAAAA
ΘΘΘΘΛΘΘΘAAAFAAAAAΨA...AAAAAAFAAAΘΘΘΘΛΘΘΘAAAA
AAΘ...ΘAAAACAAAACAA...AACAAACAAAAAΘ...ΘAAAAA
AAΘ...ΘAA^....................^AAAΘ...ΘAAAAA
AAΘg..ΘAC......................CAAΘ...ΘAAAAA
AAΘgjjΘAA.....................cAAAΘoccΘAAAAA
AAΘΘΘΘΘAA^....................^AAAΘΘΘΘΘAAAAA
AAAAAAAAAAACAAACAAACAAAACAAACAAAAAAAAAAAAAAA`,
    start: '19,33 n',
    push: '24,5 36,28 4,28 39,2',
    actors: {
      guard: '11,12s 17,5s 27,12wp 17,19np2 6,6s 5,13na 33,3sa 10,27n 10,17s 9,24ea2 30,26n 26,20sa 33,27na 37,27w2',
      officer: '23,3s 22,9w2 1,3s 36,2e2 30,16s3',
      ss: '17,11w 23,17s2 38,5s 6,23s',
      dog: '2,23e 2,27w 37,23w',
    },
    music: 'crypt',
    par: 65,
    ceiling: '#343040',
    ground: '#78727c',
  },
  {
    name: ['Верхняя галерея', 'The High Gallery'],
    rows: `
AAAAFAAAFAAAFAAAFAAAAFAAAFAAAFAAAFAAAAAAAAA
A|qj.............................c.f|A..qgA
A....................................C...qA
A....................................A...mA
F...AAAFAAAFAAAFAAAAFAAAFAAA<AAFAA...AAAAAA
A...AUUUUVUUUUΣΣΣΣΣΣΣΣΣΣΩΩWΩ.ΩWΩΩA...AKKKKK
A...FUu1...cuUΣ......jqΣΩ.......ΩF...AKKKKK
A...AUf.....jUΣ.......jΣΩ.......ΩA...FKKKKK
F...AV...&..jVΣ.......jΣW...l...WA...AKKKKK
A...AU.......UΣ..p...phΣΩ.......ΩA...AKKKKK
A...FU.......UΣ........ΣΩ.......ΩF...AKKKKK
A...AUu.....uUΣ........ΣΩ.......ΩA...AKKKKK
F...AUUVU+UVUUΣ........ΣΩΩΩΩ!ΩΩΩΩA...FKKKKK
A...AΣΣΣΣ.ΣΣΣΣΣ..p...p.ΣΣΣΣΣΣΣΣΣΣA...AKKKKK
A...FΣ..........................ΣF...AKKKKK
A...AΣ..........................ΣA...AAAAAA
F...AΣ............%.............ΣA...A..ccA
A...AΣ...p...p...p...p...p...p..ΣA...C...hA
A...AΣ..........................ΣA...A...cA
A...FΣ..........................ΣF...AAAAAA
A...AΣΣΣ...ΣΣΣΣ........ΣΣΣΣΣ.ΣΣΣΣA...AKKKKK
F...AKKKKLKKKKΣ..p...p.ΣKKMK+KMKKA...FKKKKK
A...AK......cKΣ........ΣKfjjj..fKA...AKKKKK
A...FK......wKΣ........ΣK..q....KF...AKKKKK
A...AL...l..wLΣ........ΣMc..=...MA...AKKKKK
F...AK.......KΣ..p...p.ΣK.......KA...FKKKKK
A...AK.......KΣ........ΣK.......KA...AKKKKK
A...FK....w.cKΣ........ΣK.......KF...AKKKKK
A...AKKLK+KLKKΣ+ΣΣΣΣΣΣΣΣKKMK+KMKKA...AKKKKK
F...AAFAA.AAFAA.AAAFAAAAFAAA.AAFAA...AKKKKK
A....................................FKKKKK
A....................................AKKKKK
A|..................................|AKKKKK
AAAAFAAAFAAAFAAAFAAAAFAAAFAAAFAAAFAAAAKKKKK`,
    start: '12,25 w',
    push: '37,2 37,17 9,21',
    actors: {
      guard: '18,2ep 29,2wp 35,2s 36,8w 23,3w 35,26np2 30,19w 26,14s 6,10e2 31,24s 27,27ea 31,27wa2',
      officer: '7,1s 1,8s2 19,27w 7,7n 27,11n 25,23s',
      ss: '36,14w 36,20w3 22,20w2 11,7w 31,6s2 30,22s',
      dog: '21,6e 15,7s 20,12w2',
    },
    music: 'alarm',
    par: 80,
    ceiling: '#363842',
    ground: '#8c8878',
    sky: 'dusk 15,6',
  },
  {
    name: ['Зал коменданта', "The Commandant's Hall"],
    rows: `
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAqq.AAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAf..AAAAAAAAAAAAAAAAAAAA
AAAAAAAAAA...AAAAAAAAAAAAAAAAAAAA
KKKKKKKAAADDAAΨAAADAAAΨAAAKKKKKKK
Ko...cKA...........f.....AKrq...K
Kc....KA...i...i...i...icAKq....K
K.....KD.................DKh....K
K.....KA.....*.....*.....AK.....K
KK...KKA.................AKK...KK
KKKMKKKA...i...i...i...icAKKKMKKK
Kc...nKΨ.................ΨKc...hK
Kj....KA.................AK.....K
Mjj...KA................jAK.....M
Kw....MA...i.*.i...i...iqAM.....K
K....wKD.................DK.....K
K.....KA.................AK.....K
M.....KA.................AK..k..M
K.....+....i...i...i......+.....K
K.....KA.................AK.....K
K.....KA.....*.....*.....AK.....K
K.....MΨ.................ΨM.....K
M.....KA...i...i...i...i.AK.....M
Kw....KA.................AK.....K
Kc....KA.................AKh...cK
KKK.KKKAAAADAAAA.AAAΨAAAAAKKK.KKK
AAA+AAAAAAADAAAA+AAADAAAAAAAA+AAA
Abb..fAA^..............c^AA....jA
A....bAD................cDA....jA
A....fAA.................AA....xA
Ac...qAA^..............h^AAchxcxA
AAAAAAAAAADAAADAAADAAADAAAAAAAAAA`,
    start: '16,30 n',
    push: '3,10 29,10 11,4',
    actors: {
      brunwald: '24,10s',
      guard: '1,13s 2,23e 5,11s2 30,24n 31,18w2 5,29n 1,30na2 27,27ea 31,28n2',
      officer: '2,18w3 31,13s',
      ss: '28,11e3',
    },
    music: 'boss',
    par: 75,
    ceiling: '#40303c',
    ground: '#8c7c74',
  },
  {
    name: ['Шепчущий сад', 'The Whispering Garden'],
    rows: `
ΣΣΣUUUVUUUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣUUUVUUU
ΣΣΣU^...^UΣΣ....sΣ...............Σ.......ΣΣU^rrj^U
ΣΣΣU.....UΣΣ.Σ.ΣΣΣ.Σ.ΣΣΣΣΣ.Σ.ΣΣΣ.Σ.ΣΣΣ.Σ.ΣΣUjj...U
ΣΣΣV.....+...Σ.....Σ.Σ.....Σ.Σ...Σ.Σ...Σ.ΣΣV.....V
ΣΣΣUqq...UΣΣ.ΣΣΣΣΣΣΣ.Σ.ΣΣΣΣΣ.Σ.ΣΣΣ.Σ.ΣΣΣ.ΣΣU.....U
ΣΣΣU^ggc^UΣΣ.....Σ...Σ...Σ...Σ.....Σ.Σ...ΣΣU^...^U
ΣΣΣUUUVUUUΣΣΣΣΣΣ.Σ.ΣΣΣ.Σ.Σ.ΣΣΣ.Σ.ΣΣΣ.Σ.ΣΣΣΣUUU+UUU
ΣΣΣΣΣΣΣΣΣΣΣΣ.............Σ.Σ...Σjs.Σ.Σ....ΣΣΣΣ.ΣΣΣ
ΣΣΣΣΣΣΣΣ.ΣfΣ.ΣΣΣ.ΣΣΣ.ΣΣΣΣΣ.Σ.ΣΣΣΣΣ.Σ.ΣΣΣ.ΣΣΣΣΣ.ΣΣΣ
ΣΣΣΣ...............Σ...Σ...Σ..qΣjΣq....Σ.Σ...Σ...Σ
ΣΣΣΣ.ΣΣΣΣΣ.ΣΣΣΣΣΣΣ.Σ.Σ.Σ.ΣΣΣΣΣ.ΣjΣ.Σ.Σ.Σ.Σ.Σ.Σ.ΣΣΣ
ΣΣΣΣ.......Σ...Σ...Σ...Σ.....Σ.Σj..Σ...Σ...Σ.Σ...Σ
ΣΣΣΣ.ΣΣΣΣΣ.Σ.Σ.Σ.ΣΣΣΣΣΣΣΣΣ.Σ.Σ.ΣΣΣΣΣ.ΣΣΣΣΣΣΣ.ΣΣΣ.Σ
ΣΣΣΣ.....Σ...Σ.Σ.Σ.......Σ.Σ.Σ.......Σ...Σ...Σ...Σ
ΣΣΣΣ.ΣΣΣ.ΣΣΣΣΣ.Σ.Σ.ΣΣΣΣΣ.Σ.Σ.ΣΣΣΣΣ.Σ.Σ.Σ.Σ.ΣΣΣ.Σ.Σ
ΣΣΣΣ.Σ...Σ.....Σ.......Σ...Σ.........Σ.Σ.Σ.Σ...Σ.Σ
ΣΣΣΣ.Σ.ΣΣΣ.ΣΣΣΣΣΣΣ.Σ.ΣΣΣΣΣΣΣΣΣΣΣ.Σ.Σ.ΣΣΣ.Σ.Σ.Σ.Σ.Σ
ΣΣΣΣ.Σ.Σ.Σ.Σ.........ΣΣΣΣΣΣΣΣΣΣΣ.....Σ...Σ.Σ.Σ.Σ.Σ
ΣΣΣΣ.Σ.Σ.Σ.Σ.Σ.ΣΣΣΣΣ.ΣΣΣΣΣAΣΣΣΣΣΣΣΣΣΣΣ.Σ.Σ.Σ.Σ.Σ.Σ
ΣΣΣΣ.Σ.Σ.Σ.Σ...Σ......ΣΣ^...^ΣΣΣ...Σ.......Σ.Σ...Σ
ΣΣΣΣΣΣ.Σ.Σ.ΣΣΣ.Σ.ΣΣΣ.ΣΣΣ.....ΣΣΣ.Σ.Σ.ΣΣΣ.Σ.Σ.ΣΣΣ.Σ
ΣΣΣΣ.....Σ...........ΣΣA.....+...Σ.Σ...Σ...Σ...Σ.Σ
ΣΣΣΣ.ΣΣΣ.Σ.ΣΣΣΣΣΣΣ.ΣΣΣΣΣ.....ΣΣΣ.Σ.ΣΣΣ.ΣΣΣΣΣ.Σ.Σ.Σ
ΣΣΣΣ.Σ.....Σ...Σ.Σ.Σ.ΣΣΣ^h...ΣΣΣ.Σ...Σ...........Σ
ΣΣΣΣ.Σ.Σ.ΣΣΣ.Σ.Σ.Σ.Σ.ΣΣΣΣAΣΣ.ΣΣΣ.Σ.ΣΣΣΣΣΣΣ.ΣΣΣΣΣ.Σ
ΣΣΣΣ.Σ...Σ.....Σ......ΣΣΣΣΣΣ.ΣΣΣ.Σ.........Σ.Σ...Σ
ΣΣΣΣ.Σ.ΣΣΣ.ΣΣΣ.ΣΣΣΣΣΣΣ.ΣΣΣ.Σ.Σ.Σ.Σ.Σ.ΣΣΣ.Σ.Σ.Σ.ΣΣΣ
ΣΣΣΣ.Σ.....Σ.Σ.....Σ.....Σ...Σ...Σ...Σ...Σ.......Σ
ΣΣΣΣ.Σ.ΣΣΣ.Σ.ΣΣΣΣΣ.Σ.Σ.ΣΣΣ.Σ.Σ.ΣΣΣΣΣΣΣ.Σ.ΣΣΣ.Σ.Σ.Σ
ΣΣΣΣ.....Σ.....Σ.Σ.....Σ...Σ.Σ.Σ.......Σ.....Σ...Σ
ΣΣΣΣ.ΣΣΣ.ΣΣΣΣΣ.Σ.ΣΣΣΣΣ.Σ.Σ.Σ.Σ.Σ.ΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣ.Σ
ΣhcΣ.Σ.Σ.....Σ.Σ.....Σ.....Σ.Σ.Σ.....Σ.......Σ...Σ
Σ..A.Σ.Σ.ΣΣΣΣΣ.ΣΣΣΣΣ.Σ.ΣΣΣ.Σ.Σ.ΣΣΣ.Σ.Σ.ΣΣΣΣΣ.Σ.ΣΣΣ
ΣjjΣ...Σ.....Σ.....Σ...............Σ.......Σ.....Σ
ΣΣΣΣ.ΣΣΣΣΣΣΣ.ΣΣΣΣΣ.Σ.ΣΣΣΣΣΣΣΣΣΣΣΣΣ.ΣΣΣ.Σ.ΣΣΣΣΣΣΣΣΣ
ΣΣΣΣΣΣΣΣΣΣΣΣ...Σ.....ΣΣΣΣΣΣΣΣΣΣΣ.Σ.....Σ..ΣΣΣΣΣΣΣΣ
ΣΣΣUUUVUUUΣΣ.Σ.Σ.ΣΣΣ.ΣΣΩΩΩΩΩΩΩΣΣ.ΣΣΣΣΣ.Σ.ΣΣUUUVUUU
ΣΣΣU^g..^UΣΣ.Σ.Σ.Σ...ΣΣΩ.....ΩΣΣ.Σ...Σ...ΣΣU^cgg^U
ΣΣΣUoq...UΣΣ.Σ.Σ.ΣΣΣ.ΣΣΩ.....ΩΣΣ.Σ.Σ.ΣΣΣ.ΣΣU...n.U
ΣΣΣVq....+...Σ........Σ!..'..+.....Σ...Σ...+.....V
ΣΣΣU.....UΣΣ.ΣΣΣΣΣ.Σ.ΣΣΩ.....ΩΣΣ.ΣΣΣΣΣ.Σ.ΣΣU....hU
ΣΣΣU....^UΣΣ..........ΣΩ.....ΩΣΣ.....Σ...ΣΣU^c..^U
ΣΣUUVUVUUUΣΣΣΣΣΣΣΣΣΣΣΣΣΩΩΩΩΩΩΩΣΣΣΣΣΣΣΣΣΣΣΣΣUUUVVUU
ΣΣUc.jUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣU..mU
ΣΣUh.jUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣUc.cU
ΣΣUUUUUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣUUUUU`,
    start: '26,23 n',
    push: '3,32 4,42 47,42',
    actors: {
      ghost: '15,1s 36,16s 26,6s 20,11e 28,14s 36,8s2 12,9e2 4,17e3',
    },
    music: 'ghosts',
    par: 80,
    ceiling: '#4c4250',
    ground: '#84887c',
    sky: 'night 12,1',
  },
];
