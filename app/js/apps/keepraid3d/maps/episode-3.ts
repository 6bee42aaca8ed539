import type { EpisodeMap } from '../rules/level.ts';

/** The palace of the tyrant, from the parade court to the throne. */
export const episode3: EpisodeMap = [
  {
    name: ['Парадный двор', 'The Parade Court'],
    rows: `
KKKLKKKMKKKLKKKΩΩΩWΩΩΩWΩΩΩΩWΩΩΩKKKMKKKLKKKMKKKPPP
Kc............KΩ.............hΩK.yyK...K...KjKPPP
K.............KΩ..............ΩK...K...K...KjKPPP
M..t*..t.*.t..MW..'...'...'...WL.............MPPP
K.............KΩ..............ΩKy............KPPP
K.............KΩ..............ΩK...K...K...KsKPPP
Kf............K!..............ΩK...K...Ky.cKyKPPP
KKACAKKKLKKK+KKΩΩΩΩWΩΩΩ<ΩΩWΩΩΩΩKK+KKKLKKKMKKKKPPP
AA..wAAFFDFF.FFAFFFFDFF.FFAFFFDFF.FAFFFAAABAAAAAA
A.....AFf.........................g..cFA.....AqhA
A..'..AF..............................AB.....B..A
A.....BA..............................FA.....A.cA
B.....AF..............................FA.....BAAA
A.....AF..|....|....|....|....|....|...+..'..APPP
A.....AF..............................FA.....APPP
A..'..AF..............................FA....xAPPP
B.....BD..............................DB.....BPPP
A.....AF..............................FA.....APPP
A.....AF..|....|....|....|....|....|..FAx.'.xAPPP
A.....+...............%...............FA....fAPPP
Bw.'..AF..............................AA.....BPPP
A.....BF..............................FB.....APPP
A....jAF..............................FA....jAPPP
Acw..qAA..|....|....|....|....|....|..FAh..jjAPPP
AAABAAAF..............................FAAABAAAPPP
PPPQPPPF..............................DPPPQPPPPPP
P.....PF..............................FP.....PPPP
P.....PF..............................FP.....PPPP
Pb....+...|....|....|....|....|....|...+.."..PPPP
Q1....PF..............................FP.v.v.QPPP
Pb....PFFFAFFFDFFFFAFF...FFDFFFAFFFDFFFP.....PPPP
P.....PPPPPPPPPPPPRPPP...PPRPPPPPPPPPPPP.."..PPPP
P.....QPgc....PP|...........c|PPqq....PQ....jPPPP
Q.....PPc......P.............fPPm......P.vfvqQPPP
P.....PP.......P..............+........R.."..PPPP
P....bPP.......P..............PP.......P.....PPPP
Pc.jjbPPh.....PP|............|PPc.....PP....fPPPP
PPPQPPPPPPPPPPPPPPRPPPRPPPPRPPPPPPPPPPPPPPQPPPPPP`,
    start: '22,36 n',
    push: '3,7 39,34 15,34 45,10',
    actors: {
      guard:
        '37,9s 10,15ep 36,16wp 9,9s 31,11s 27,16wp2 1,1s 13,6wa 2,6w2 44,4w 38,6wa 40,1wa 5,23w 1,19n2 5,13na 44,9s 44,16wa2 5,34w2 43,36n 40,26sa2',
      dog: '15,11s 24,9s 1,36n 1,31e',
      officer: '9,22e2 7,1s 32,3s2 40,23n',
      ss: '34,22w2 16,18n3 17,3e 27,1s2',
    },
    music: 'drill',
    par: 135,
    ceiling: '#506c94',
    ground: '#98907c',
  },
  {
    name: ['Зал знамён', 'The Hall of Banners'],
    rows: `
SSSTSSSSSSTSSSΨΨΨAΨΨΨDΨΨΨΨAΨΨΨSSTSSSUUUVUUUU
Su....uSS....SΨ..............ΨS....SUe....eU
S......SS....SΨ..............ΨS....SU.....qU
T......+.....+...............DT.....+..&...V
S.....cSS....SΨ.¦....*.....¦.ΨS....SU.....cU
Su....uSS....SΨ..............ΨS....SUe....eU
SSSTSSSSS.*..TD..............ΨS.*..SUUUVUUUU
KKKMKKKKT....SΨ..............AT....TKKKNKKKK
Kf....cKS....SΨ.¦..........¦.ΨS....SK.....cK
K......MS....SΨ......*.......ΨS....SN....jjK
M......KS....TA..............ΨS....SK..t..jN
K..k...+.....SΨ..............ΨS.....+......K
K......KS.*..SΨ.¦..........¦.DT.*..SK......K
K......KS....SΨ..............ΨS....SK.....fK
KKK...KKT....TD......*.......ΨS....TKKKNKKKK
UUUVTUUUS....SΨ...............+....SKKKMKKKK
Uu....uUS....SΨ.¦..........¦.ΨS....SK.yy.syK
U......US....SΨ..............ΨS....SK.....cK
Vq.....+..*..SΨ..............AT.*...+......M
Uq.....US....TA......*.......ΨS....SK......K
Uu....uUS....SΨ.¦..........¦.ΨS....SKy.....K
UUUVUUUUS....SΨ..............ΨS....SKKKMKKKK
SSSTSSSST....SΨ..............DT....TOOOKOOOO
S.h....SS....TD..............ΨS....SO..Oc..O
Sca..a.TS.*..SΨ.¦....*.....¦cΨS.*..SK..O...O
T......SS....SΨ..............ΨS....SO..O...K
S......+.....+...............AT.....+..O...O
S.a..a.SS....SΨ..............ΨS....SO......O
S......SS....SΨjj...........fΨS....SO.....1O
SSSSTSSST..jjTΨΨΨΨDΨΨΨ.ΨΨAΨΨΨΨS....TOOOKOOOO
SSS...SSS.*.jSUUUUVUUU+UUVUUUUT.*..SΩΩΩΩΩΩΩΩ
S......SS....SU..............US....SΩ......Ω
S......SS....SU..............US....SΩ......Ω
S......ST....TV..............+.....<...'...!
Sq.....SS....SU...¦...¦...¦..US....SΩ......Ω
Srqc...SSs...SU...h.........cUS...cSΩ......Ω
SSSSSSSSSSTSTSUUUVUUUVUUUUVUUUSSTSSSΩΩΩΩΩΩΩΩ
SSSSSSSSSSS..qSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSSSSSSSSSf.qSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS`,
    start: '1,3 e',
    push: '4,15 4,29 12,36',
    actors: {
      guard:
        '10,34np 12,27n 12,21s2 33,31np 33,25w2 28,26n 28,20n 26,13w 38,5e 38,1sa2 1,12e2 42,10s 37,13na 41,16w 42,20w 37,19na2 1,24n 6,28na 40,26wa 40,23sa2 25,34na 21,31ea2',
      ss: '12,14n2 33,35w 22,26w 21,20n2 26,7w2 2,19e 2,28e2 15,35e 15,31e2',
      officer: '34,1w 16,28n 15,20n3 42,2w 5,8w 42,23w',
    },
    music: 'march',
    par: 120,
    ceiling: '#483c54',
    ground: '#a08c90',
  },
  {
    name: ['Золотая галерея', 'The Gilded Gallery'],
    rows: `
UUUVUUUUUUUVUUUUVVVUVVVUVVVUVVVUVVVUVVVUUUUVUUUU
Uu...uUU.......UV..u...u...u...u...u..VUp.....pU
U.....UU.......UV.....................VU.......U
V.....+........+......................+........U
U.....UU...*...UV.....................VU.......V
Uu..cuUU.......UV......u.......u......VU.......U
UUUVUUUV.¦...¦.VU..*..VVUVV+VVUVVVu..VVV...%...U
UUUUUUUU.......UVu...uVUUVU.UVUUSSSVSSSU.......U
UUUUUUUU.......UV.....VU.......US.....SU.......U
UUUUUUUU.¦.*.¦.UV.....UU.......US....gSU.......V
UUUUUUUV......jVU.....VV.......US...cgTV.......U
UUUUUUUU......qUVu...uVU.¦.*.¦cVT....&SU.......U
UUUUUUUU......fUVq...cVU.......US.....SUph...cpU
UUUUUUUUUVU+UVUUVVVUVVVU.......US.....SUUVU+UVUU
UUUVUUUUVUU.UUVUUUUVUUUV.......US.....TSSTS.STSS
Ua................jajcUU.¦.*.¦.VT.....SS.......S
Ua..................j.UU.......US.....SS.......S
V..*....*....*....*...+........US&....ST.......S
U.....................UU.......US.....TS...=...T
U..................a.fUU.¦.*.¦.VT.....SS.......S
UU...UUVUUUUVUU+UUVUUUUV.......US&....SS.......S
SSSVSSSUUUUVUUU.UUVUUUUU.......US.....+........S
Sec..eSU..............UU.......US.....SS...=...S
S.....SU...¦.......¦..UU.¦.*...+......SS...*..cT
S.....SV..............VV.......US.....TT.......S
S.....SU..............UU.......VT.....SS.......S
S.....SU..............UU.......US.....SSff.q..1S
S.....SU...¦*..UUUVUUUUUUUUVUUUUSSSTSSSSSSSTSSSS
S.....+........VVVVUVVVUVVVVUVVVΩΩΩΩΩΩΩΩΩΩΩΩΩΩΩΩ
S.....SU.......UV&............&VΩ..............Ω
S.....SUj......UV.............cVΩ..............Ω
S.....SVj..¦...+...............<.......'.......!
S...q.SU.......UV..............VΩ..............Ω
SehqreSUc......UV&............&VΩ..............Ω
SSSSSSSUUUUVUUUUVVVVVVVUVVVVUVVVΩΩΩΩΩΩΩΩΩΩΩΩΩΩΩΩ
UUUUUUUUUUUUUUUUUVm..VUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUV...VUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUVc.cVUUUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUVVVVVUUUUUUUUUUUUUUUUUUUUUUUUUU`,
    start: '1,3 e',
    push: '35,7 3,21 19,34',
    actors: {
      guard:
        '14,11n 13,2wp 20,10np 25,3w 46,5w 40,2sa2 27,14sp 37,12sa 33,18sa 21,19w 16,15s 21,15w2 40,22n 13,33e 19,26n 14,32na2',
      ss: '9,12n2 18,6e2 44,11n 30,9s 28,25s2 33,9e 37,8s2 10,15w 46,19w2 8,30s 9,24e3 29,32w',
      officer: '18,1e 41,12n 43,24e 40,18n 23,33e2',
    },
    music: 'waltz',
    par: 135,
    ceiling: '#5c4c34',
    ground: '#b0a080',
  },
  {
    name: ['Личные покои', 'The Private Chambers'],
    rows: `
UUUUVUUUUSSSSTSSSSSSSTSSSTSSSTSSSSSSSTSSSS
Ue.....eUS.....&cSS.............SSf.....cS
U.......VT.......SS.............SS.......S
V...&...US.......SS.u....*....u.TTf=..=..T
Uq......+........TT.............SSjj.....S
Uq1.....US...*...SS.............SS.j.....S
Ue.....eUS.......SS.u.........u.SS.=..=..S
UUUSTSUUUT.......SS....SSTSS+STSST.......T
SSSe.eSSSS.............SUUVU.UVUUS.......S
Sy....yeSS&............SUp.....pUS.=..=..S
S.......SS...*...SS....TU.......US.......S
T.......SS.......SS....SU.......US.......S
S.......TT.......TTcu..SV.......VT.=..=..T
S.......SS.......SS....SU.......US.......S
S.......SS.......SS...sSU.......US.......S
T.......SSSTS.STSSSSTSSSU.......USSTS+STSS
S.......TUUVU+UVUUSSTSSSV.......UUVUU.UVUU
S.......SUu.....uUSqj..SU..............gpU
S.......SVf......US....TU................U
S.......SU..........*..SU................V
T........+.............+.................U
S.......SU.............SU...............cU
Seh...ceSUug....uUS....SUp..............pU
SSTS.STSSUUUUVUUUUS....SUUUUVUUUVUUUKTKUUU
OOKO+OOOKOOOOKOOOOT.*..TSSSSTSSSSKKKa.aKKK
Oc...............OS....SS......sSKa.....aK
O................KS....ST......yTM.......K
K..O..O..O..O....OS....SS.....jjSK.......M
O..O..O..O..O....+.....+.......j+........K
O................OS.*..SS.......SK.......K
Of...............OS....SS...y..cSK...k...K
OOKO.OOOKOOOOKOOOOT....TSSSSTSSSSM.......M
OOOO+OOOOKKKKLKKKKS....SΩΩΩΩΩΩΩΩΩK.......K
Oqg.....OK......bKS....SΩ.......ΩK.......K
Oc.......K.......KS.*..SΩ.......ΩK.......K
O........O.......+.....<....'...!M.......M
O........K.......KS....SΩ.......ΩKg.....mK
Oc......OK..b...cKS....SΩ.......ΩKa....haK
OOOOOOOOOKKKKLKKKKSSTSSSΩΩΩΩΩΩΩΩΩKKKKMKKKK`,
    start: '13,37 n',
    push: '4,7 37,23 9,35',
    actors: {
      guard:
        '20,18sp 22,29s 12,22w2 11,2s 15,7sp 19,1e 19,6e2 6,1sa 40,7s 7,14na 31,14s 8,28ea 5,25e 1,30ea2 31,25wa 30,30w 34,26ea',
      ss: '22,23s 12,17w 20,14n 25,1w2 34,7n 34,1s2 5,20e 31,21s2 34,36e 40,35n2',
      officer: '19,26s2 16,2s2 2,6e 39,1s 2,28e',
      dog: '37,21w 27,9s',
    },
    music: 'sneak',
    par: 120,
    ceiling: '#483c54',
    ground: '#a08c90',
  },
  {
    name: ['Военный штаб', 'The War Rooms'],
    rows: `
WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWj.hWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWj.cWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWXWWWXXWWXWWWKKKKNKKKKNKKKKΔΔΔWΔΔΔWΔΔΔWΔΔΔWWWWWW
WWWWW.............WK...........fKΔ............cΔWWWWWW
WWWWW.............WK............KΔ.............ΔWWWWWW
WWWWX..'...'...'...+............+...k...k...k..WWWWWWW
WWWWW.............WK...k...k....KΔ.............ΔWWWWWW
WWWWW............cWK............KΔ............hΔWWWWWW
WWWWWWWXWWWWXWW+WWWN...*...*....NΔΔΔ+ΔΔWΔΔΔΔWΔΔΔWWWWWW
ΔΔΔΔΔΔΔWΔΔΔΔWWW.WWWK............KWWW.WWWKKKNKKKKKKKKKK
Δ...Δc.....ΔW.....WK...k...k....KW....sWKjj....KK..qqK
Δq..W......ΔW.....WK............KW.....WKj.....KK...hK
Δqf.W......ΔW.....XN............NX.....WK..k...NK....K
ΔΔΔΔΔ..'...WX.....WK............KW.....XN......KK....K
WWWWΔ......ΔW.....WK...........cKW.....WK......KK....K
WWWWΔ......ΔW.....WKKKKNKKKKNKKKKW.....WK......KK....K
WWWWW......ΔW.....XKKKKNKKKKMKKKKX.....WK..k...K.....K
WWWWΔ......WX.....WK|1........g|KW.....XN......N.....?
WWWWΔ..'...ΔW.....WKn..........hKW.....WK......K.....K
WWWWΔd.....ΔW.....WK............KW.....WK......KK....K
WWWWW......ΔW...'.XM...t...t....NX'....WK..k...KK....K
WWWWΔ......+......WK............KW......+......NK....K
WWWWΔ......ΔW.....WK............KW.....WK......KK....K
WWWWΔ..'...ΔW.....WKc...........KW.....WK......KK....K
WWWWΔ......WX.....XK|..........|KX.....XN..k...KK....K
WWWWW......ΔW.....WKKKMKKK>KKNKKKW.....WK......KKKKKKK
WWWWΔ......ΔW.....WWWXWWWW.WWWXWWW.....WK......NYYYYYY
WWWWΔ......ΔW..........................WK......KYm..cY
WWWWΔ..'..dΔW..........................WK..k...KYx...Y
WWWWW......WX..........................XN......+.....Y
WWWWΔ......ΔW..........................WK......KY....Y
WWWWΔf.....ΔW..........................WK.....cKY.xh.Y
WWWWΔΔWΔ+ΔΔΔWWWXWWWXWW.WWXWWWXWWWXWW.WWWKKKNKKKKYYYYYY
WWWWWWWW.WWWYYYWYYYWYY+YYWYYYWYYYWWW+WWXWWWWXWWWΩΩΩΩΩΩ
WWWWW....w2WY...................YW............jWΩ....Ω
WWWWW......WYfx..xx.xx.xx.x..xxjYW............jWΩ....Ω
WWWWWw.....+.....xx.......x..xxjWX..'...'...'..<..'..!
WWWWWc.....WY...................YW.............WΩ....Ω
WWWWWwg....WYc..................YW............cWΩ....Ω
WWWWWWWWWWWWYYYYWYYYWYYYWYYYWWYYYWWWXWWWXWWWXWWWΩΩΩΩΩΩ
WWWWWWWWWWWWWWWWWWWWWWWWWWWYm..YWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWWWWWWWWWYc.cYWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWWWWWWWWWYYYYYWWWWWWWWWWWWWWWWWWWWWW`,
    start: '11,4 s',
    push: '47,18 4,12 12,3 29,40',
    actors: {
      officer: '29,12w 44,4w 41,6n2 38,11w2 20,23e 26,19e2 45,11s 45,35w2',
      guard:
        '30,4w 24,15n 22,4sa2 46,8w 7,32e 5,19e2 5,26ea 36,16sp 37,24np 32,32n 18,31ep3 30,25wa 46,31n 46,17sa 49,32na 10,39na 5,35ea 28,39w 13,36ea 19,39n 38,38s',
      ss: '31,15w2 38,4w 6,12n 38,32w 26,30n2 31,20s 22,18w 29,18s3 46,25w2 52,28w 5,38n2 31,35w2 44,38e',
    },
    music: 'steel',
    par: 150,
    ceiling: '#343c34',
    ground: '#787c68',
  },
  {
    name: ['Сокровищница', 'The Treasury'],
    rows: `
WWWWWWXWWWAAAACAAACAAACAAACAAACAAACAAACAAACAAAAWWWXWWW
WWWWb...bWA...................................AWw...cW
WWWW.....WA...................................AWf....W
WWWX.....+....................................AX.....X
WWWW....cWA...................................CW.....W
WWWWbc..bWA...................................AW.....W
WWWWWWXWWWC....AACAAACAAACAA.AACAAACAAACAA....AWW..wWW
WWWKKKNKKKA....AWWWWXWWWXWWW<WWWXWWWXWWWWA....AAAAXAAA
WWWK..c..KA....CW.......................WC....CA.....A
WWWN..k..KA....AW.......................WA....AB.....A
WWWK.....+.....AX.......................XA....AA..'..B
WWWK1....KA....AW.......................WA....AA.....A
WWWKKKNKKKA....CW.....WWXWWWXWWWXWW.....WC.....+.....A
WWWWWWWWWWA....AW.....WVVVUVVVUVVVW.....WA....AA.....A
WWWW.....WC....AX.....XV¦.......¦VX.....XA....AA..'..B
WWWW.....WA....AW.....WU.........VW.....WA....AA.....A
WWWWw....WA....CW.....WV.........UW.....WC....CB....aA
WWWW.....WA....AW.....WV........nVW.....WA....AA.....A
WWWW.....+.....AX...'.>.....*...jVX.'...XA....AA..'..B
WWWW.....WA....AW.....WV.......jqVW.....WA....AA.....A
WWWW.....WA....CW.....WU......jqrUW.....WC....CB....aA
WWWWw...wWC....AW.....XV.....jqgrVW.....WA....AA.....A
WWWW....cWA....AX.....WV¦....oqg¦VX.....XA....AA..'..B
WWWWWWWWWWA....AW.....WVVVUVVVUVVVW.....WA....AA.....A
WWWWW...WWA....CW.....WWXWWWXWWWXWW.....WC....CA.....A
WWWW.....WC....AW.......................WA....AB.....A
WWWW.....WA....AX.......................XA....AA..'..B
WWWW....cWA....AW.......................WA....AA.....A
WWWWm..chWA....CWc......................WC....CAca..hA
WWWWWWWWWWA....AWWWWXWWWXWWWXWWWXWWWXWWWWA....AAAA+AAA
WWWKKKMKKKC....AAACAAAAKKKNKKKNKKKAAAACAAA....AΩΩΩ.ΩΩΩ
WWWKf.c..KA...........AK2........KAf..........AΩ.....Ω
WWWK.....KA...........AK.........KA...........CΩ.....Ω
KKKM..t..+............CN..t..t...+............AΩ..'..Ω
KjjK.....KA...........AK.........KA...........AΩ.....Ω
K..M.....KA...........AKhc.......KAs..........AΩ.....Ω
KhcKKKMKKKAAAACAAACAAAAKKKNKKKNKKKAAAACAAACAAAAΩΩΩ!ΩΩΩ
KKKKWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW`,
    start: '4,3 e',
    push: '6,23 50,7 3,35',
    actors: {
      guard:
        '43,32np 43,22np 37,33n 43,12n 42,5sp2 37,27wp 4,11e 8,8sa2 49,1s 49,6ea 4,22na 51,18n 5,33w 5,31w 32,35na2',
      ss: '44,27w 45,17w2 12,34n3 21,28n 29,28n 17,24n2 31,21w 32,15s2 5,15w2 51,25s 24,35e',
      officer: '19,34e 39,20w2 6,8w 51,9s2 6,35n2 29,31e',
    },
    music: 'steel',
    par: 150,
    ceiling: '#3c3844',
    ground: '#88806c',
  },
  {
    name: ['Зимний сад', 'The Winter Garden'],
    rows: `
UUUUUUUVUUUUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣUUUVUUUUUUU
UUUUUe....eUΣ............................ΣUe....eUUUU
UUUUU......VΣ.Σ...Σ...ΣΣ..Σ...ΣΣ..Σ...ΣΣ.ΣV.....cUUUU
UUUUV..&...UΣ.Σ...Σ.......Σ...ΣΣ..Σ......ΣU..&...VUUU
UUUUU......+..............................+......UUUU
UUUUU......UΣ............................ΣU.....1UUUU
UUUUUec...eUΣ.Σ...ΣΣ..ΣΣ..ΣΣ..Σ...Σ...Σ..ΣUe....eUUUU
UUUUUUUVUUUUΣ.Σ......ΣΣΣΣΣΣΣΣΣΣΣΣ.Σ...Σ..ΣUUUVUUUUUUU
UUUUFFFAFFFFΣ...p...pΣΣΣΣΣUΣΣΣΣΣΣ...p....ΣFFFAFFFFUUU
UUUUFc....fFΣ........ΣΣ........ΣΣ........ΣF...jjhFUUU
UUUUFq.....AΣ.ΣΣ..ΣΣ.ΣΣ........ΣΣ.ΣΣ..ΣΣ.ΣA....j.FUUU
UUUUF..*...FΣ.....ΣΣ.ΣU........UΣ........ΣF..*...FFFF
UUUUA......+.........ΣΣ...p...pΣΣ.........+......AsjF
UUUUF......FΣ........ΣΣ........ΣΣ........ΣF......A..F
UUUUF......FΣ.ΣΣ...Σ.ΣΣ........ΣΣ.ΣΣ..ΣΣcΣF......FgqF
UUUUF......AΣ........ΣU........UΣ.qs.....ΣA......FFFF
UUUUA..*...FΣΣΣΣ...ΣΣΣΣ...p...pΣΣΣΣΣΣΣΣΣΣΣF..*...AUUU
UUUUF......FΣΣUΣ...ΣUΣΣ........ΣΣUΣΣΣΣUΣΣΣF......FUUU
UUUUF......FΣf...........................ΣF......FUUU
UUUUF......FΣ.............................+......FUUU
UUUUF......AUcp...p...p...p...p...p...p..ΣF......FUUU
UUUUA..*...FΣ.............%..............ΣF..*...AUUU
UUUUF......FΣ............................UA......FUUU
UUUUF......+.............................ΣF......FUUU
UUUUF......FΣ.p...p...p...p...p...p...p..ΣF.....cFUUU
KKKKFFFAFFFFΣ............................ΣFFFAFFFFUUU
Kqj.KKKLKKKKU............................ΣKKKMKKKKUUU
Kj..K......KΣ............................UK......KUUU
Kc..K......LΣ.p...p...p...p...p...p...p..ΣM.....bKUUU
KKKKL.....xKΣ............................ΣK......KUUU
UUUUKx.....+..............................+..*...MUUU
UUUUK..*...KΣ............................ΣK......KUUU
UUUUK......KU.p...p...p...p...p...p...p..UMb.....KUUU
UUUUL......LΣ............................ΣKb...bcKUUU
UUUUK......KΣΣΣUΣΣΣUΣΣΣΣUΣΣ.ΣΣUΣΣΣUΣΣ.ΣUΣΣKKMK<KKKUUU
UUUUK......KKKKKKKKKKKUUVUU+UVUUUUVUU+UVUUΩΩΩΩ.ΩΩΩUUU
UUUUK..*...KK.....mqgKUu......uUUh.......UΩ......ΩUUU
UUUUKc.....K........qKU.......cUU........UΩ......ΩUUU
UUUULx.....K.........KV........VV..=..=..VΩ..'...ΩUUU
UUUUKf.....K.........KU........UU........UΩ......ΩUUU
UUUUK.....xKK........KUu.....fuUUf.....qfUΩ......ΩUUU
UUUUKKKLKKKKKKKKKKKKKKUUUUVUUUUUUUUUVUUUUUΩΩΩΩ!ΩΩΩUUU`,
    start: '26,40 n',
    push: '11,38 49,13 4,27',
    actors: {
      dog: '33,15w 40,14n 37,12w3 40,23n 29,16s2',
      guard: '38,8w 32,1s 13,5sa2 17,20w 28,10sp 9,1sa 9,6n2 43,5na 6,10sp 47,11sp 8,40n 5,34n 6,27ea2 45,33n 43,27sa2',
      ss: '38,1w 33,7s2 35,18s 13,28s2 5,5e 10,9s2 48,23w 48,29w 48,27w3 40,39n2',
      officer: '26,1w 24,13e3 48,3s 5,17s 47,17w2 34,39n',
    },
    music: 'waltz',
    par: 150,
    ceiling: '#7c98a8',
    ground: '#6c8c4c',
  },
  {
    name: ['Бункер', 'The Bunker'],
    rows: `
WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW.jgWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW..hWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW...WWWWWWWWWWWWWWWW
WWWWΔΔΔΔWΔΔΔΔWWXWWKKKKMKKKKWWXWWWWWWXXWWWWWXWWWWWWXWWWW
WWWWΔc......ΔW...WKc.....qKW...WWc..w.wcWW...WWx.....xW
WWWWΔ.......ΔW...WK.......KW...WW.......WW...WW......cW
WWWWWqk..k..WW...WMft..t..MW...WX.......XW...WX.......X
WWWWΔ.......ΔX...XK.......KX...XW......wWX...XW.......W
WWWWΔ.......ΔW...WK.......KW...WW.......WW...WW......hW
WWWWΔ.......ΔW...WK.......KW...WW.....w.WW...WWx....cxW
WWWWΔΔWΔ+ΔWΔΔW...WKKMK+KMKKW...WWWXW+WXWWW...WWWXW+WXWW
Wqq.WWXW.WWXWW...WWXWW.WWXWW...WWXWW.WWXWW...WWXWW.WXWW
Wf..X.................................................W
W...X.................................................X
WWWWW.................................................W
WWWWWWWXWWWXWW...WWWXWWWXWWW...WWWXWWWXWWW...WWXWWWXWWW
WWWWKKKKMKKKKW...WSSSSTSSSSW...WΔΔΔΔWΔΔΔΔW...WYYYYXYYYY
WWWWKy..K..2KX...XS¦1..gr¦SX...XΔc.....hΔX...XYdd...ddY
WWWWKf..K..yKW...WS......nSW...WΔ.......ΔW...WY......cY
WWWWM.......MW'..WT...k...TW...WW.......WW..'WX.......X
WWWWK.......KW...WS.......SW...WΔ.^...^.ΔW...WY.......Y
WWWWK.......KW...WS.......SW...WΔ.......ΔW...WY.......Y
WWWWK......yKX...XS¦.....¦SX...XΔ.......ΔX...XY.......Y
WWWWKKMK+KMKKW...WSSTS>STSSW...WΔΔWΔ+ΔWΔΔW...WYYXY+YXYY
WWWWWWXW.WWXWW...WWXWW.WWXWW...WWXWW.WWXWW...WWXWW.WXWW
WWWWW.................................................W
WWWWX.................................................X
WWWWWs................................................W
WWWWWWXW.WWXWW...WWXWW.WWXWW...WWXWW.WWXWW...WWXWW.WXWW
WWWWWWXW+WXWWW...WZZΓZ+ZΓZZW...WKKNK+KNKKW...WΩΩΩΩ<ΩΩΩΩ
WWWWW.......WW...WZhy...yhZW...WKe.....eKW...WΩ.......Ω
WWWWW.xx.x..WX...XZ.......ZX...XK.......KX...XΩ.......Ω
W...X....x..XW...WΓ.......ΓW...WN...k...NW...WΩ...'...Ω
Wq..X.......WW...WZ.......ZW...WKq......KW...WΩ.......Ω
Wqf.Whxx.xx.WW...WZ.......ZW...WKq.....cKW...WΩ.......Ω
WWWWW......mWW..sWZ.jjy..cZW...WKef....eKW...WΩ.......Ω
WWWWWWWWXWWWWWWXWWZZZZΓZZZZWWXWWKKKKNKKKKWWXWWΩΩΩΩ!ΩΩΩΩ`,
    start: '53,7 w',
    push: '4,34 37,4 4,13',
    actors: {
      guard: '14,27ep 15,34np 6,14w 15,21np2 25,7n 25,10wa 39,10wa2 7,18s 11,22wa 49,18s 53,23wa 7,31ea 11,35na',
      ss: '5,27e 14,5e 28,34e2 12,13e2 26,28e3 9,5w 39,5s 5,22e2 22,18s 19,22n 25,20s2 33,20s 39,23w2 7,36n2 36,36n2',
      officer: '20,28e 33,28n3 5,6s2 19,6s 38,18e 53,20s2 38,34n 33,35n',
      mutant: '25,35s 19,35n 19,31e2',
    },
    music: 'steel',
    par: 120,
    ceiling: '#343840',
    ground: '#646c74',
  },
  {
    name: ['Тронный зал', 'The Throne Room'],
    rows: `
SSSSSSSSVVVVUVVVVVVVUVVVVVVVVUVVVVVVVVSSSSSSSS
Sc...goSVf..........................cVSrq....S
S......SV............................VSr.....S
S......SVc¦....¦....¦....¦....¦....¦cVSh.....S
S......SU....*.....*.....*.....*.....VS......S
Sc.....SV............................VS......S
SSS...SSV............................VSSS...SS
SSSTTSSSV............................VSSSTTSSS
S....acSVq¦....¦....¦....¦....¦....¦fUSh....hS
S......SV............................VSj.....S
Ta.....TV....*.....*.....*.....*.....VSjj...cT
Sa.*...SV............................VT&.*..&S
S......SV............................VS.....cS
S......+.......¦....¦....¦....¦....¦.VS......S
T......SV............................VS......T
S......SV............................VS......S
S..*...SV....*.....*.....*.....*.....UT..*...S
S......TU............................VS......S
S......SV.¦....¦....¦....¦....¦....¦.VS......S
T......SV............................VS......T
S.....aSV.............................+.....&S
S..*..cSV............................VS&.*...S
S......TV....*.....*.....*.....*.....VS......S
T......SV.¦....¦....¦....¦....¦....¦.VT......T
S......SV............................VS......S
Sn....hSV............................VS......S
SSTS.SSSVV.VVVUVVVVVVVV.VVVUVVVVVVV.VVSSTS.SSS
UUVU+UUVUU+UVUUSSSSTSSS+SSTSSSSKKMK+KKMKKK+KKK
Uf............US&............&SKmw..........jK
Ug............US.............cSK...........jjK
V..=...=...=..VT..............TM............wM
Uc............US.............hSK............cK
Uf..c.........US&...........c&SK....w.....cwcK
UUUVUUUVUUUVUUUSSSTTSSTSSSSTSSSKKKMKKKMKKKMKKK
SSSSSSSSSSSSSSSSSS...SSSSSSSSSSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSSSS...SSSSSSSSSSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSSSSg.cSSSSSSSSSSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS`,
    start: '22,32 n',
    push: '4,7 42,7 19,33',
    actors: {
      mecha: '10,4s',
      ss: '3,24w 1,17s 4,20e2 39,8s 44,8s2 13,32n2 32,28s2',
      officer: '2,8w2 44,13s',
      guard: '1,32e 8,32w 43,31e',
    },
    music: 'boss',
    par: 60,
    ceiling: '#483c54',
    ground: '#a08c90',
  },
  {
    name: ['Музей тирана', "The Tyrant's Museum"],
    rows: `
UUUUUUUUUUUUUUUUUUUSSSSSUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUUUSc.cSUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUUUS..mSUUUUUUUUUUUUUUUUUUUUUU
UUUUVUUUUVUUUUSSSSTSSTSTSSSSUUUUVUUUUVUUUUUUUU
Uqq..........US.........aagSU............UUUUU
U&j..........US..........jjSU.&..&..&..&.UUUUU
Vj...........VT...........jTV............UUUUU
U...........&US............SUq...........VUUUU
U..&.&.......US....a.......SUr&..&..&..&.UUUUU
UUUUVUUU.....USSSSTSSS....aSUUUUVUUU.....UUUUU
SSSTSSSV.....VVVVUVVVT....aTSSSTSSSV.....UUUUU
S..cqqSU....&UVjj...VS.....SS.....SU&..&.UUUUU
S....qSU.....UVj¦f..VS.....SS.....SU.....VUUUU
S.....+......+.j....+......+......+......UUUUU
Tu...uSU.....UV.....VS.....SS.....SU&..&.Um.cU
S.....TU.....UV.....US.....SS.....TU.....V...U
S.....SUUUVUUUU.¦...VSSSTSSST.....SUUUVUUU..cU
S.....SSSTSSSSV.....VVVUVVVVS.....SSSTSSSSUUUU
S......u.....SV............VS........&g&cSUUUU
T............SV............VS.........g..SUUUU
S............TU.¦...¦...¦..UT............TUUUU
S............SV............VS&...........SUUUU
S...u....u..uSV............VS...&..&.....SUUUU
SSS.SSTSSSTSSSVV.VVUVVVVUVVVSSS.SSTSSSTSSSUUUU
UUU+UUUSSSSTSSSS+STSSUUUVUUUVUU+UUUSSSTSSSUUUU
U.....US¦..........¦SU............US.....SUUUU
U.....USc...........SU............US.....SUUUU
U.....+.j...........TV............VT.....SUUUU
V.....USjj..........SU............US.....TUUUU
U.....VS¦...........SU............US....&SUUUU
U....aUSSSSTSSS.....SU...........uUS.....SUUUU
U.....UUUVUUUUS.....+.............+......SUUUU
U......a....aUS.....SU............US....&SUUUU
V...........aUT.....SU...........uUS.....TUUUU
U..........qjVS.....TV............VT&...jSUUUU
U...........jUS.....SU...........uUS....jSUUUU
U............US¦...¦SU...u....uhqqUS...&gSUUUU
UUUVUUUVUU.UUUSSS.SSSUUUUVUUUUVUUUUSSS+SSSUUUU
VVVVVVVKKK+KKKUUU+UUUΩΩΩΩΩΩΩKKKMKKKMKK.KKKUUUU
Vor...VK.....KUu...uUΩ.....ΩKf...........KUUUU
Vr.....K.....KU....fUΩ.....ΩK............KUUUU
V......T..k..MV.....V!..'...+..=..=..=...MUUUU
V......K.....KU.....UΩ.....ΩKc...........KUUUU
V.....VKn...fKUu..cuUΩ.....ΩKf...........KUUUU
VVVVVVVKKKMKKKUUUVUUUΩΩΩΩΩΩΩKKKKMKKMKMKKKKUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUKj.jKUUUUUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUKj.jKUUUUUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUKKKKKUUUUUUUU`,
    start: '17,43 n',
    push: '7,41 35,44 41,15 21,3',
    actors: {
      ss: '1,7s 26,4s 15,8n 40,4s 1,13s 12,19n2 18,12n 26,22w2 38,18s 1,33n2 9,26s 32,36w 40,26n 40,36n2 31,42e 39,43n',
      guard: '6,5w 4,8ea2 35,8sa 6,19n 32,11sa 12,34s 6,36n 19,27s 30,25w',
      officer: '20,4w2 29,8e 23,18w 14,25s2 12,43n',
    },
    music: 'waltz',
    par: 150,
    ceiling: '#483c54',
    ground: '#a08c90',
  },
];
