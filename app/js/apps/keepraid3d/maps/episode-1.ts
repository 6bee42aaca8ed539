import type { EpisodeMap } from '../rules/level.ts';

/** Out of the dungeon, up through the castle, to its commandant. */
export const episode1: EpisodeMap = [
  {
    name: ['Темница', 'The Cells'],
    rows: `
GGJGGGGGIGGGGIGGGKKKLKKKMKKKKLKKKGGGGGG
G....GG...GG.;.sGKwc..........qwKG..jjG
J...;GG...GG....IKf.............G....qG
G....+.....+...gGK......*.......L....cG
Gc.~.GG.'.GG...yGM..t...t...t...G.....G
GGJGGGG...GGGIGGGK..............KGGGGGG
GGJGGGI...IGGJGGGK..............KGGGGGG
G....GG...GG...fGK..............MGGGGGG
I...yGG.'.GG...$JL..t...t...t...KGGGGGG
G....+.....+....GK..............KGGGGGG
Gq...GG...GG....GK.............wKGGGGGG
GGJGGGG...GGGIGGGK........KKMKKKKGGGGGG
GGIGGGI.'qIGGJGGGK..t...t.KΩΩΩΩΩΩΩΩΩΩΩΩ
G..y.GG...GG..zcGM......*.LΩ..........Ω
I....GG...GG....JK........KΩ....'.....Ω
G....+.....+...jGK........KΩ..........Ω
Gs.,.GG...GG...qGKw.......K!..........Ω
GGIGGGG...GGGJGGGKKKKLKKK.KΩΩΩΩΩΩ.ΩΩΩΩΩ
AAACAAA...AAADAAACAAADAAA+AAAACAA+ACAAA
Ab........................AA..b.......A
A.........................CC..........A
D....*....*....*....*.....AA....'.....C
A.........................+...........A
A........................cAAb.........A
Ab.....................jjbAA..........A
AAACAAADAAACAAAADAA+AACAAAAC....AACAAAA
GA...AGGGGGAAAABAAA.AAEAAAAA....AGGGGGG
GA...AAAAAAAh.............AA....AGGGGGG
GA..jAAcm..A..............AA....CGGGGGG
GAhjqAA....A..............BC....AGGGGGG
GAAAAAAc...A;b............AA....AGGGGGG
GGGGGGAAAAAAbb......;....sAA...fAGGGGGG
GGGGGGGGGGGAAAEAAABAAAAEAAAAACAAAGGGGGG`,
    start: '1,2 e',
    push: '32,3 3,25 11,29',
    actors: {
      dog: '15,1w 15,16w2 12,30e 24,30n',
      guard:
        '4,7sa 1,14e2 8,13np 9,7n 25,21w 20,24n 14,23wp 2,24e2 18,3s 24,2s 30,3n 30,10sa 22,9s3 30,30n 36,19w 29,19sa2 17,31e3',
    },
    music: 'march',
    par: 75,
    ceiling: '#2c2e38',
    ground: '#6c6860',
  },
  {
    name: ['Винные погреба', 'The Wine Cellars'],
    rows: `
AAAEAAAEAAAEAAAAAAEAAABAAAAAAEAAAEAAAAEAAA
A.............AA.~.......AA..........jj..A
Ab............AA.........AA.b.b.b.b.bfb..A
E..'...'...'..+.....'....BE...........c..E
A.............AA.........AA.b.b.b.b.b.b..A
A.b..........cAA.........AA..............A
AAAEAAAAEAAEEEEA.........+....b.AAEAA+AEAA
AAAAAAAAAEE...EE....'....AA.....ABBAB.BABB
AAAAAAAAAE....EA.........AA.b.b.EB.......B
AAAAAAAAAEq...EA.........AE.....AB.......B
AAAAAAAAAEj...EA.........EA.b.b.AB...'...B
AAAAAAAAAEjj..EA....'....AA.....AA.......A
AAAAAAAAAEEEEEEB.........AAAAEAAAB.......B
EEEBEEEBEEEBEEEA.........AAAAAAAABj..'...B
Es.~..........EA.........AAAAAAAABj......B
E...i..~i...i.EA....'...~BAAAAAAAAb.....bA
E..............+.........AAA.rgAABh..'...B
B......~......EA.........AAA..oAAB.......B
E.............EA........qAAA...AAB.......B
E...i...EEBEEEEAAEAA+ABAAAAA...AABBAB+BABB
E.......EAAADAAAAAAA.AAADAAAAMAAAKKLK.KMKK
B.~....'BA......................AKe.....eK
E~......EA......................AL......qK
E...i...EA..b..b..b..b..b..b....AK......jK
E.......EA..b..b..b..b..b..b....AK...k...M
B......'+...b..b..b..b..b..b....+........K
E.......EA..b..b..b..b..b..b....AK.......K
E...i...BA..b.*b..b.*b..b.*b....AM......fK
E~..c...ED..b..b..b..b..b..b....DKe....ceK
EEEEBEEEEA..b..b..b..b..b..b....AKKLK+KMKK
AAAAAAAAAA..b..b..b..b..b..b....AΩΩΩΩ.ΩΩΩΩ
AAAAAc.qAA..b..b..b..b..b..b....A!.......Ω
AAAAAh...A..b..b..b..b..b.fb....AΩ...'...Ω
AAAAA....A......................AΩ.......Ω
AAAAAc...Ac....................cAΩ.......Ω
AAAAAAAAAAAADAAAAAAADAAAAAAAADAAAΩΩΩΩΩΩΩΩΩ`,
    start: '7,1 s',
    push: '12,6 9,33 29,20',
    actors: {
      dog: '10,4w 40,18n 1,14e 7,23n2',
      guard:
        '24,18n 23,12np 37,1w 40,3n 36,5wa 31,10n2 35,18n2 2,27n 1,21s 29,31n 10,30e 17,34e 29,25ep 23,23wa 10,23s2 38,21s',
      officer: '23,33w 13,34e3 40,27w',
    },
    music: 'sneak',
    par: 75,
    ceiling: '#2c2e38',
    ground: '#70604c',
  },
  {
    name: ['Кухни и людская', 'Below Stairs'],
    rows: `
ΩΩΩΩΩΩΩΩAAADAAADAAAPPRPPPPPPPPPPPPPPPPPPPPPP
Ω......ΩA^.......^AP.jjjPP.......cb........P
Ω......ΩA.........AP...jPP.................P
!..'...+..........+.....PP................bP
Ω......ΩA.........AP....RP.................P
Ω......ΩA.........AP.*..PPb.qx1x...........P
ΩΩΩΩΩΩΩΩA.........DR....PPPPPPPPPPPPPP.....P
PPPPPPPPD.........AP....PPPPPPPPPPPPPP.....P
PPPPPPPPA.........AP....PP........qqPP....bP
PPPPPPPPA.........AP....P..........gPP.....P
PPPPPPPPAc.........<....Q...........PP.....P
PPPPPPPPA^jj.....^AP.*..P...........PP.....P
PPPPPPPPAAADAAADAAAP....PPPPPPPPPPPPPPPPPP+P
PPPQPPPQPPPQPPPQPPPR....PKKKKKKKKLKKKKKKKK.K
Pf.....f..........PP....RKa................K
P..v...v...v...v..PP....PK.................K
Q.."..."..."..."..PP....PK..=...=...=...=..L
P.................QP.*..PK.................K
P.................PR....RK.................K
P.................PP....PK.................K
Q.."*..".*."..*"..PP....PK..=*..=.*.=..*=..K
P.................+......+.................K
P.................PP....PK.................K
P.................PP.*..PK.................K
P.."..."..."..."..QR....RL..=...=...=...=..K
Q.................PP....PK.................L
P..v...v...v...v..PP....PK................cK
Pc.q..............PP....PKa..........s...faK
PPPPQPPPZZZPPPQPPPPPPP..PKKKKKKKLKKKKKKKLKKK
ZZZZΓZZZ...ZZZΓZZZZPPP..PPPPQPPPQPPPQPPPQPPP
Z.~.......~......bZP....PP...............jqP
Z.................ΓP....PQ.xx.xx.x..x..x...P
Γ................~ZP....PP.......x..x..x...Q
Z.................+......+.................P
Z....~............ZP....PP.x..x..x..x..xx..P
Zs.bbg~..........hZP...cPP..........h...c..P
ZZZΓZZZΓZZZΓZZZΓZZZPPPPPPPPPQPPPQPPPQPPPQPPP
Z...ZPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
Z...ZPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
Zc.gZPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP
ZZZZZPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPPP`,
    start: '21,35 n',
    push: '24,10 9,28 2,36',
    actors: {
      guard:
        '22,2sp 23,12s 22,7s2 1,24e 2,16e 15,27na 8,27n2 39,14w 37,27w 42,24w 26,26na2 38,20w3 42,35w 26,30sa 36,30w2 31,2e 26,4ea 7,34s 10,1e 10,6s2 17,8na3',
      dog: '8,16e 1,34e 15,34w',
      officer: '33,15w 42,18n3 11,11w',
    },
    music: 'march',
    par: 120,
    ceiling: '#3c342c',
    ground: '#8c7458',
  },
  {
    name: ['Казармы', 'The Barracks'],
    rows: `
AAAAAKKKKMKKKKKKKLKKAAADAAAADAAAKKLKKKKKKMKKKKKAAAAA
AAAAAKyy......KK...KA..........AK...KK1y......KAAAAA
AAAAAK........KK...KA..........AK...KK........KAAAAA
AAAAAK......yfML...KA.i......i.AK...LM........MAAAAA
AAAAAMKKK*.KKKKK...LD....*.....DL...KKKKK*.KKKKAAAAA
AAAAAK......y.KK...KA..........AK...KK.y.....yKAAAAA
AAAAAK........KK...KA.i......i.AK...KK.......jKAAAAA
AAAAAKy.......+....KA..........AK....+.....jyjMAAAAA
AAAAAKKKKy.KKKKK...KA..........AK...KKKKK*.KKKKAAAAA
AAAAAM........KK....+....*.....+....KKy.....ycKKKKKK
AAAAAK........MK...KA..........AK...KM........K...mK
AAAAAKy.......KL...KA..........AK...LK........N....K
AAAAAKc.......KK...LA.i......i.AL...KK..y.....K..gcK
AAAAAKKKKMKKKKKK...KD..........DK...KKKKKMKKKKKKKKKK
AAAAAKKKLKKKKLKK...KA....*.....AK...KKLKKKKLKKKAAAAA
AAAAAK......'......KA.i......i.AK......'......KAAAAA
AAAAAL.............LA..........AL.............LAAAAA
AAAAAK.............KA..........AK.............KAAAAA
AAAAAKKKLKKKKLKK...KAAADAA.ADAAAK...KKLKKKKLKKKAAAAA
AAAAAKKKKNKKKKKK...KAAADAA+AAAAAK...KKKKKNKKKKKAAAAA
KKKKKK...y....KK...LA|........|AL...KK..w...qwKKKKKK
Kj...K........KL...KA..........AK...LK.......cKgj.hK
Kj...L..y.....NK...KA..........DK...KN........K....K
Kqqc.NKKK*.KKKKK...KA.........cAK...KK...t....K...hK
KKKKKKcy....y.KK...LA|.......s|AL...KK........KKKKKK
AAAAAKj.......+....KAAAAAA<ADAAAK....+........KAAAAA
AAAAAKjj......KK...KΩΩΩΩΩΩ.ΩΩΩΩΩK...KK........KAAAAA
AAAAANKKK*.KKKKK...K!..........ΩK...KK...t....NAAAAA
AAAAAK.......yNL...LΩ....'.....ΩL...LNw.......KAAAAA
AAAAAK.......yKK...KΩ..........ΩK...KK........KAAAAA
AAAAAK.......fKKf..KΩ..........ΩKs..KK.......hKAAAAA
AAAAAKKKKNKKKKKKKLKKΩΩΩΩΩΩΩΩΩΩΩΩKKLKKKKKKNKKKKKAAAAA`,
    start: '25,24 n',
    push: '5,22 46,11 46,22',
    actors: {
      guard:
        '21,3n 27,2n 28,8sp 22,11n2 17,28np 6,17e 12,17n2 34,26np 44,16w 37,15na2 6,12e 13,12n 6,3n2 13,1sa 39,2s 45,12wa 45,3wa 45,7w2 13,30n 10,20sa 7,29s2 43,30n 43,21e 45,26s',
      officer: '22,7s2 38,12n 38,30n2',
    },
    music: 'drill',
    par: 120,
    ceiling: '#38322c',
    ground: '#80705c',
  },
  {
    name: ['Оружейная', 'The Armoury'],
    rows: `
AAAADAAAAAAAACAAACAAACAAACAAAAKKKKMKKKKAAAAAA
Aa.....aAA.w..w..w..w..w..wqfAKe.....eKAAAAAA
A.......DC.................jwCM.......KAAAAAA
D.......AA....*....*....*....AK...k...A...jAA
A.......+....................+........A...qAA
A......cAAw.................wAK......fA..gqAA
Aa.....aAA..w..w..w..w..w...cAKe....2eKAAAAAA
AAAADAAAAAAACAAACAA+AACAAACAAAKKKKMKKKKAAAAAA
AAAABAAAAWWWXWWWXWW.WWXWWWXWWWAAAADAAAAAAAAAA
A.......AW...................WA......hAAAAAAA
A.......BX...................WA.......AAAAAAA
B...x...AW...................XD.a...a.DAAAAAA
A...*...+....WWXWWW>WWXWWW...WA...*...AAAAAAA
A.......AW...WWWXWW.WXWWWW...WA.......AΩ!ΩΩΩΩ
A...x...AW...WW.w.w.w.w.WW...WA.......AΩ....Ω
B.......BX...XW.........WX...XD.a...a.DΩ....Ω
A.......AW...WW.........WW...WA.......AΩ....Ω
A...x...AW...WXw.'...'.wXW...WA...*...AΩ.'..Ω
A.......AW...WW........hWW...WA.......<.....Ω
A.......BX...WWw.......wWW...WA.a...a.AΩ....Ω
B...x...AW...XW........nWX...XD.......AΩ....Ω
A.......AW...WWwcwcw.w.wWW...WA.......AΩ....Ω
A...*...AW...WWWWXWWWXWWWW...WA...*...DΩΩΩΩΩΩ
A...x...AW...WWXWWWXWWWXWW....+.....a.AAAAAAA
B.......BX...................WA.......AAAAAAA
A.......AW...................XD.......AAAAAAA
A......cAWqj................sWA.......AAAAAAA
AABA+ABAAWWWXWWWXWW.WWXWWWXWWWAAAADAAAAAAAAAA
KKLK.KLKKAAACAAACAA+AACAAACAAAAAAABAAAAAAAAAA
Ky....ysKA..................wAA.......AAAAAAA
K.......LC..................qCB.xx.xx.AAAAAAA
L...*...KAw..t*..t.*.t..*t...AA.......A..roAA
Kj......+....................+........D....AA
Kj......KA...................AA.x..xxcA....AA
Ky....y1KA....cw.....w......fAA......hAAAAAAA
KKKKLKKKKAAAACAAACAAACACACAAAAAAAABAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAA...AAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAA..cAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAhjjAAAAAAAAAAAAAAAAAAAA
AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA`,
    start: '4,1 s',
    push: '38,4 38,32 23,35',
    actors: {
      guard:
        '27,3w 21,2w 17,5ep 32,6n 32,1sa 2,24n 1,17s 3,11ea 6,26n2 37,15s 34,26na2 7,33w 1,31ea 7,29wa2 27,33e 13,34w 20,33wp 12,29e2 34,30wa 37,29w 25,25wp 18,25ep 10,25n2',
      officer: '25,6w2 37,3w 1,33n 10,19s3',
      ss: '37,9s 31,11s3 22,19n 16,18e2',
      dog: '37,34w 33,34e2',
    },
    music: 'steel',
    par: 120,
    ceiling: '#2c2e38',
    ground: '#6c6860',
  },
  {
    name: ['Библиотека', 'The Library'],
    rows: `
KKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKjchKKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKj..KKKKKKKKKKKKKKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKK...KKKKKKKKKKKKKKKKKK
KKKKMKKKLKKKMKKKKΨΨAΨΨΨKKKKNKKKNKKKNKKKKOOOOOO
K..............cKΨ....ΨKe............heKO....O
K...............MA....ΨK.............jjKO....O
K..O...O...O....KΨ....AN..............jO.....O
L..O...Ok..O....+..*..ΨK...............O.....?
K..O...O...O....KΨ....ΨK...............O.....O
K...............LΨ....ΨK...............KO...qO
K..............fKΨ....+.....*..k.*.....KO..hqO
KKKKMKKKLKKKMKKKKA....ΨK...............KOOOOOO
OOOOKOOOKOOOKOOOOΨ.*..ΨK...............NKKKKKK
Of..............OΨ....ΨN...............KKKKKKK
O...............OΨ....AK...............KKKKKKK
K..O..O..O..O...OΨ....ΨK..............fKKKKKKK
O..O..O..O..O...KA....ΨKe............ceKKKKKKK
O.sOg.O..O..O...OΨ.*..ΨKKKKNKKKNKKKNKKKKKKKKKK
O..O..O..O..O...OΨ....ΨOOOOKOOOKOOOKOOOOKKKKKK
K..O*.O.*O..O...OΨ....AO..O.....O.....OOKKKKKK
O..O..O..O..O....+....ΨK..O.....O.....OKKKKKKK
O..O..O..O..O...OΨ....ΨO..O..O..O..O..OOOOOOOK
O..O..O..O..O...OΨ.*..ΨO..O..O..O..O..OO...cOK
O..O..O..O..O...KA....+...O..O..O..O...O...gOK
K..O..O..O..O...OΨ....ΨO..O..O..O..O..OO..cgOK
O...............OΨ....AK..O..O..O..O..OOOOOOOK
Oc..............OΨ...qΨO...........O..OKKKKKKK
OOOOKOOOKOOOKOOOOΨΨΨ<ΨΨOOOKOOOKOO..O..OOKKKKKK
ΩΩΩΩΩΩΩΩΩΩΩAAAADAAAA.AADAAAADAAAO..O..OOOKOOOO
Ω.........ΩA...................AO..O..O..Oc.1O
Ω.........ΩD.u..u..u..u..u..u..AK..O..O..O...O
Ω....'....ΩA....*....*....*....DO..O..O..O...K
!..........+...................AO..O..O..O...O
Ω.........ΩA.u..u..u..u..u..u..AO..O.....O...O
Ω.........ΩAcjj................AO........h...O
ΩΩΩΩΩΩΩΩΩΩΩAAAADAAADAAADAAADAAAAOOOOKOOOOKOOOO
KKKKKKKKKKKKKKKKKKKKKKKKKKKKA...AKKKKKKKKKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKAj..AKKKKKKKKKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKAjchAKKKKKKKKKKKKK
KKKKKKKKKKKKKKKKKKKKKKKKKKKKAAAAAKKKKKKKKKKKKK`,
    start: '1,8 e',
    push: '39,8 39,24 26,4 30,36',
    actors: {
      guard:
        '20,25np 21,12w2 21,5s 2,16ea 2,24s 11,20ea 10,14sa2 1,20n 38,14s 33,17e 44,35wa 35,35na 42,30w 33,20wa2 29,34w',
      officer: '20,18e 5,20e 10,27n3 37,5w 37,28w 23,35e2',
      ss: '31,5w2 37,22w3 12,34e 18,33w2',
    },
    music: 'sneak',
    par: 105,
    ceiling: '#40342c',
    ground: '#7c5c40',
  },
  {
    name: ['Часовня воронов', 'The Raven Chapel'],
    rows: `
UUUUVUUUUΩΩΩΩΩΩΩΩAAADAAAAΨAAAAAAAAAAAUUUUVUUUUAAAA
U^....c^UΩ......ΩA..........AAAAAAAAAU^h...q^UAAAA
Uf......UΩ......ΩD..........ΨUUUUUAAAU......cUAAAA
V.......UΩ..'...ΩA..........AU.qrUAAAU.......VAAAA
U.......V!.......<..........U...qUAAAV.......UAAAA
U.......UΩ......ΩA....*.....D....UAAAU.......UAAAA
U.......UΩ......ΩΨ..........U....UAAAU.......UAAAA
V...&...UΩΩΩΩΩΩΩΩA..........AUUUUUAAAU...&...VAAAA
U.......VAAAADAAAA..........AAAΨAAAAAV.......UAAAA
U.......UA..........................AU.......UUUUU
U.......UΨ............*.............ΨU.......U.jqU
U.......UA.i......................i.AU.......U..jU
V.......+............................+.......V..cU
U.......UA..........................AU.......UUUUU
U^.....^UA..........................AU^.....^UAAAA
UUUUVUUUUAAAADAAAA....*.....AAAΨAAAAAUUUUVUUUUAAAA
AAAAAAAAAAAAFAAAAA..........AAAAFAAAAAAAAAAAAAAAAA
AAAAAAAAAAs.....AD..........DA.....cAAAAAAAAAAAAAA
AAAAAAAAAA......AA..........AA......AAAAAAAAAAAAAA
AAAAAAAAAA..'...AA..........AA..'...AAAAAAAAAAAAAA
AAAAAAAAAF.....iFA....*.....AF......FAAAAAAAAAAAAA
AAAAAAAAAA......AΨ..........ΨA......AAAAAAAAAAAAAA
AAAAAAAAAA......AA..........AA......AAAAAAAAAAAAAA
AAAAAAAAAA..'...AA..........AA..'...AAAAAAAAAAAAAA
ΘΘΘΘΛΘΘΘΘF......+............+......FΘΘΘΘΛΘΘΘΘAAAA
Θ.;;zfz.ΘA.....iAA....*.....AA......AΘ....;.hΘAAAA
Θ.......ΛA......AA..........AA......AΛ.......ΘAAAA
Λ.......ΘA..'...FD..........DF..'...AΘ.......ΛAAAA
Θ.......+.......AA..........AA.......+.......ΘAAAA
Θ......;ΘA......AA..........AA.....jAΘ.......ΘAAAA
Θ1......ΘA......AA..........AA....jjAΘ;...;zcΘAAAA
ΘΘΘΘΘΘΘΘΘAAAFAAAAAADAA...AΨAAAAAFAAAAΘΘΘΘΘΘΘΘΘAAAA
AAΘ...ΘAAAAAACAAAACAAA...AAACAAACAAAAAAΘ...ΘAAAAAA
AAΘ...ΘAAA^........................^AAAΘ...ΘAAAAAA
AAΘ..gΘAAA.........................cAAAΘ...ΘAAAAAA
AAΘjjgΘAAC..........................CAAΘoccΘAAAAAA
AAΘΘΘΘΘAAA..........................AAAΘΘΘΘΘAAAAAA
AAAAAAAAAA^........................^AAAAAAAAAAAAAA
AAAAAAAAAAAACAAACAAACAAAACAAACAAACAAAAAAAAAAAAAAAA`,
    start: '22,37 n',
    push: '28,5 41,31 4,31 45,11',
    actors: {
      guard: '32,9s 16,9s 25,4sp 21,7sp2 2,8s 2,14ea 44,13wa 11,17s 12,30n 15,22sa2 34,17s 35,23wa 38,27sa 44,25w2',
      officer: '18,2s 28,14s2 3,2e 44,6w2 35,30n3',
      ss: '10,13s 35,14w2 40,1e 1,25e',
      dog: '2,26e 2,30n 44,30w',
    },
    music: 'crypt',
    par: 105,
    ceiling: '#343040',
    ground: '#78727c',
  },
  {
    name: ['Верхняя галерея', 'The High Gallery'],
    rows: `
AAAFAAAFAAAFAAAFAAAFAAAAFAAAFAAAFAAAFAAAFAAAKKKKK
A|gg.....................................f|AAAAAA
A.........................................cA..qgA
F..........................................C...qA
A..........................................A...mA
A....AAAFAAAFAAAFAAAAFAAAFAAAFAAA<AAFAA....AAAAAA
A....AUUUUVUUUUUΣΣΣΣΣΣΣΣΣΣΣΣΩΩWΩΩ.ΩWΩΩA....AKKKKK
F....FUuq....fuUΣ.........hΣΩ........ΩF....FKKKKK
A....AUjj.....1UΣ..........ΣΩ........ΩA....AKKKKK
A....AUj.......UΣ..........ΣΩ........ΩA....AKKKKK
A....AVj..&....VΣ.p...p...pΣW...'....WA....AKKKKK
F....FU........UΣ..........ΣΩ........ΩF....FKKKKK
A....AUc.......UΣ..........ΣΩ........ΩA....AKKKKK
A....AUu......uUΣ..........ΣΩ........ΩA....AKKKKK
A....AUUVUU+UVUUΣ.p...p...pΣΩΩΩΩW!ΩΩΩΩA....AKKKKK
F....FΣΣΣΣΣ.ΣΣΣΣΣ..........ΣΣΣΣΣΣΣΣΣΣΣF....FKKKKK
A....AΣ..............................ΣA....AKKKKK
A....AΣ..............................ΣA....AAAAAA
A....AΣ...p...p...p...p...p...p...p..ΣA....A...cA
F....FΣ..............%...............ΣF....C...hA
A....AΣ..............................ΣA....Ac..cA
A....AΣ..............................ΣA....AAAAAA
A....AΣ...p...p...p...p...p...p...p..ΣA....AKKKKK
F....FΣΣΣΣ...ΣΣΣΣ..........ΣΣΣΣΣΣ.ΣΣΣΣF....FKKKKK
A....AKKKKLKKKKKΣ..........ΣKKMKK+KMKKA....AKKKKK
A....AK........KΣ..........ΣKfjj....fKA....AKKKKK
A....AK........KΣ.p...p...pΣK.j......KA....AKKKKK
F....FKw.......KΣ..........ΣKc.......KF....FKKKKK
A....AL...*....LΣ..........ΣM...=....MA....AKKKKK
A....AK........KΣ..........ΣK........KA....AKKKKK
A....AK........KΣ.....p...pΣK........KA....AKKKKK
F....FK..wc.wc.KΣ.........gΣK........KF....FKKKKK
A....AKKLKK+KLKKΣΣ+ΣΣΣΣΣΣΣΣΣKKMKK+KMKKA....AKKKKK
A....AAFAAA.AAFAAA.AAFAAAFAAAAFAA.AAFAA....AKKKKK
A..........................................AKKKKK
F..........................................FKKKKK
A..........................................AKKKKK
A|........................................|AKKKKK
AAAFAAAFAAAFAAAFAAAFAAAAFAAAFAAAFAAAFAAAFAAAKKKKK`,
    start: '14,28 w',
    push: '43,3 43,19 11,24',
    actors: {
      guard: '41,3sp 20,2ep 34,3w 40,9w 13,2e 2,4ep2 32,16w 22,7w 10,7s2 35,25s 34,31wa 30,31ea2',
      officer: '27,4s 41,22e2 26,15w 14,9s 35,13w 29,27e',
      ss: '39,16w 40,28w3 20,12n2 7,9n 29,13n2 36,26s',
      dog: '36,22w 24,31n 25,25w2',
    },
    music: 'steel',
    par: 135,
    ceiling: '#4c5870',
    ground: '#8c8878',
  },
  {
    name: ['Зал коменданта', "The Commandant's Hall"],
    rows: `
KKKKKKKKAAAADAAAΨAAAADAAAΨAAAAKKKKKKKKAAA
Ko....cKAf....c.......c......AKrq....KAAA
K......KA.i...i...i...i...i..AKq.....KAAA
K......KA....................AKh.....KAAA
K......KD....................DK......KAAA
Kc.....KA....................AK......KAAA
KKK...KKA.i.*.i...i...i.*.i..AKKK...KKAAA
KKKMMKKKA....................AKKKMMKKKAAA
Kjj..wcKΨ....................ΨK.....cKAAA
Kj.....KA....................AK......KAAA
K......KA.i...i...i...i...i..AK.....cKAAA
M......MA....................AM......MAAA
K......KD...*.....*.....*....DK......KAAA
K......KA....................AK......KAAA
K......KA.i...i...i...i...i..AK......KAAA
M......KA....................AK..k...MAAA
K......+......................+......KAAA
K......KA....................AK......KAAA
K.....wKA.i.*.i...i...i.*.i..AK......KAAA
K......KA....................AK......KAAA
M......MΨ....................ΨM......MAAA
K......KA....................AK......KAAA
K......KA.i...i...i...i...i..AK.....hKAAA
Kcw...nKA....................AK.....hKAAA
KKMK.KKKAAADAAAAΨAA.AADAAAΨAAAKKMK.KKKAAA
AAAA+AAAAAADAAAADAA+AADAAADAAAAAAA+AAAAAA
Ac.....AA^.................h^AA......AAAA
A.....bAA....................AA......AAAA
A.....qAD....................DAj.....AjgA
A.....jAA...................cAAjj....A..A
A..fbbfAA^.................c^AAhxcxxcA.hA
AAAAAAAAAAAADAAADAAAADAAADAAAAAAAAAAAAAAA`,
    start: '18,30 n',
    push: '4,7 34,7 37,29',
    actors: {
      brunwald: '13,1s',
      guard: '1,23n 2,9s 6,23n2 36,10s 31,8s2 1,29n 6,26wa2 31,30na 36,30n2',
      officer: '1,14s3 36,22s',
      ss: '32,23n3',
    },
    music: 'boss',
    par: 60,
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
Σ..Σ.Σ.Σ.ΣΣΣΣΣ.ΣΣΣΣΣ.Σ.ΣΣΣ.Σ.Σ.ΣΣΣ.Σ.Σ.ΣΣΣΣΣ.Σ.ΣΣΣ
ΣjjΣ...Σ.....Σ.....Σ...............Σ.......Σ.....Σ
ΣΣΣΣ.ΣΣΣΣΣΣΣ.ΣΣΣΣΣ.Σ.ΣΣΣΣΣΣΣΣΣΣΣΣΣ.ΣΣΣ.Σ.ΣΣΣΣΣΣΣΣΣ
ΣΣΣΣΣΣΣΣΣΣΣΣ...Σ.....ΣΣΣΣΣΣΣΣΣΣΣ.Σ.....Σ..ΣΣΣΣΣΣΣΣ
ΣΣΣUUUVUUUΣΣ.Σ.Σ.ΣΣΣ.ΣΣΩΩΩΩΩΩΩΣΣ.ΣΣΣΣΣ.Σ.ΣΣUUUVUUU
ΣΣΣU^g..^UΣΣ.Σ.Σ.Σ...ΣΣΩ.....ΩΣΣ.Σ...Σ...ΣΣU^cgg^U
ΣΣΣUoq...UΣΣ.Σ.Σ.ΣΣΣ.ΣΣΩ.....ΩΣΣ.Σ.Σ.ΣΣΣ.ΣΣU...n.U
ΣΣΣVq....+...Σ........Σ!..'..+.....Σ...Σ...+.....V
ΣΣΣU.....UΣΣ.ΣΣΣΣΣ.Σ.ΣΣΩ.....ΩΣΣ.ΣΣΣΣΣ.Σ.ΣΣU....hU
ΣΣΣU....^UΣΣ..........ΣΩ.....ΩΣΣ.....Σ...ΣΣU^c..^U
ΣΣUUVUVUUUΣΣΣΣΣΣΣΣΣΣΣΣΣΩΩΩΩΩΩΩΣΣΣΣΣΣΣΣΣΣΣΣΣUUUVUUU
ΣΣUc.jUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣU..mU
ΣΣUh.jUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣUc.cU
ΣΣUUUUUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣUUUUU`,
    start: '26,23 n',
    push: '3,32 4,42 47,42',
    actors: {
      ghost: '15,1s 36,16s 26,6s 20,11e 28,14s 36,8s2 12,9e2 4,17e3',
    },
    music: 'ghosts',
    par: 120,
    ceiling: '#1c2850',
    ground: '#5c7c44',
  },
];
