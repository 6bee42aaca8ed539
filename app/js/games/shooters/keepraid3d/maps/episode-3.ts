import type { EpisodeMap } from '../rules/level.ts';

/** The palace of the tyrant, from the parade court to the throne. */
export const episode3: EpisodeMap = [
  {
    name: ['Парадный двор', 'The Parade Court'],
    rows: `
PPPPKKKKLKKKMKKKKΩΩΩΩWΩΩΩΩWΩΩΩΩKKKKMKKKLKKKK
PPPPKc..........KΩ...........hΩK...K...K...K
PPPPK...........KΩ............ΩK...........K
PPPPM..lt...t...MW...l...l....WL..........sM
PPPPK...........KΩ............ΩK...y...y..yK
PPPPKf..........K!............ΩK..yK...Ky.cK
PPPPKKACAKKLKKK+KΩΩΩWΩΩΩ<ΩΩWΩΩΩKK+KKLKKKMKKK
PPPPAA...AFFAFF.FFFDFFFF.FFFAFFFF.FDFFAABAAA
PPPPA....AF..........................FA...xA
PPPPA....BF.........|....|....|....|fABx...A
PPPPB....AD..........................FA....B
PPPPA.l..AF...........................+....A
PPPPA....AF..........................FA....A
PPPPA....AF..........................FA....A
PPPPB....BA....|....|....|....|....|cFB....B
PPPPA....AF..........................DA....A
PPPPA.l.wAF............%.............FA.l..A
AAAAA....+...........................FA....A
Aqf.B....AF..........................FB...hB
Aq..B.j..BF....|....|....|....|....|.FAj..xA
A...AwjwcAD..........................AAj..fA
AAAAAABAAAF..........................FAABAAA
PPPPPPQPPPF..........................FPPQPPP
PPPPP....PF..........................FP....P
PPPPP....+.....|....|.........|.......+....P
PPPPQb...PF..........................FP.vv.Q
PPPPPb...PFFFFDFFFFAFFF...FFFDFFFAFFFFP....P
PPPPP....PPPPPPPPPPPRPP...PRPPPPPPPPPPP....P
PPPPPj...QPgh...PP|.........c|PPqm...PQ."..P
PPPPQjj..PPc.....R...........fPPq.....P.vvfQ
PPPPPb...PP......Q............+.......R....P
PPPPP1.cbPPc.....P|..........|PPc.....Pjj.fP
PPPPPPQPPPPPPPPPPPPPPRPPPPRPPPPPPPPPPPPPQPPP`,
    start: '23,31 n',
    push: '7,6 38,30 17,30 4,19',
    actors: {
      guard:
        '31,8s 13,12ep 35,16wp 36,10s 20,11e 17,16sp2 6,3e 15,1sa 5,1e2 42,1w 36,5wa 42,5wa 5,17n 7,11s2 8,20na 41,8s 39,20na2 5,27n2 42,31n 39,25na2',
      dog: '12,18s 27,13s 6,31n 5,24n',
      officer: '16,8s2 10,1e 32,1s2 42,18n',
      ss: '11,8s2 26,8e3 29,2n 18,1e2',
    },
    music: 'drill',
    par: 70,
    ceiling: '#3c3c46',
    ground: '#98907c',
    sky: 'day 15,7',
  },
  {
    name: ['Зал знамён', 'The Hall of Banners'],
    rows: `
SSSTSSSSSTSSΨΨΨΨDΨΨΨΨAΨΨΨΨSSTSSUUUVUUU
Su...uSS...SΨ............ΨS.jjSUe..qeU
T.....SS...SΨ............ΨS...SU..&..V
S.....+....+.............ΨS....+....cU
Suc..uSS...SΨ.¦........¦.DT...SUe...eU
SSSTSSSS...SΨ.....*......ΨS...SUUUVUUU
KKKMKKKT.*.TD............ΨS.*.TKKKNKKK
Kcg..fKS...SΨ............ΨS...SK....cK
K.....KS...SΨ.¦........¦.ΨS...SK.....K
M..k..+....SΨ............AT....+..t..N
K.....KS...TA.....*......ΨS...SK.....K
K.....KS...SΨ............ΨS...SK....fK
KK...KKT.*.SΨ.¦........¦.ΨS.*.TKKKNKKK
UUUTUUUS...SΨ.............+...SKKKMKKK
Uuq..uUS...SΨ............ΨS...SK...cyK
V.q...US...TD.....*......ΨS...SK....yM
U.....+....SΨ.¦........¦.ΨS....+....yK
Uu...uUS...SΨ............DT...SK..yqsK
UUUVUUUS.*.SΨ...........gΨS.*.SKKKMKKK
SSSTSSST...TA............ΨS...TOOOKOOO
Shq...SS...SΨ.¦...*....¦cΨS...SO..O1cO
S.....SS...SΨ............AT...SO..O..O
T..a..+....+.............ΨS....+..O..K
S.....SS...SΨ............ΨS...SO.....O
Sc....SS.*.SΨ...........fΨS.*.SO.....O
SSSTSSSS...SΨΨΨDΨΨΨ.ΨΨAΨΨΨT...TOOOKOOO
SS...SST...TUUUVUUU+UUVUUUS...SΩΩΩΩΩΩΩ
S.....SS...SUh...........US...SΩ.....Ω
S.....SS...SVc¦...¦...¦..US...SΩ..'..Ω
Sq....SS...SU............+....<......!
Srqc..SS..sSU............US..cSΩ.....Ω
SSSSSSSSSTSSUUUUVUVUUVUUUUSSTSSΩΩΩΩΩΩΩ
SSSSSSSSSSSSSSSSU...USSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSSUf..USSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSSUqq.USSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSSUUUUUSSSSSSSSSSSSSSSSS`,
    start: '1,2 e',
    push: '3,13 3,25 18,31',
    actors: {
      guard:
        '9,27np 10,21n 8,15s2 28,23np 28,30n2 21,21w 15,24n 16,18n 36,3n 33,4na2 1,10s2 36,7w 32,11na 35,15w 35,14w 32,17na2 1,22s 5,20sa 36,22wa 36,20wa2 13,27ea 17,30na2',
      ss: '8,24n2 29,8s 22,15n 17,11s2 24,19n2 2,17e 1,20e2 24,30w 21,30n2',
      officer: '29,2s 23,6e 22,24n3 35,2w 5,7s 35,20w',
    },
    music: 'march',
    par: 60,
    ceiling: '#483c54',
    ground: '#a08c90',
  },
  {
    name: ['Золотая галерея', 'The Gilded Gallery'],
    rows: `
UUVUUUUUUVUUUUVVVUVVVUVVVVUVVVUVVVUUUVUUUUUUU
Uu..uUU......UVu...u...u...u...u.VUp....pUUUU
V...cUU.¦..¦.UV..................VU......UUUU
U....+.......+...................+.......VUUU
Uu..uUU......UV.....u.......u...uVU......UUUU
UUVUUUU.¦*.¦.UVu..*VVUVV+VVUVV...VU..%...UUUU
UUUUUUU......UV...uVUUVU.UUUSSTVSSU......UUUU
UUUUUUV......VU....UU......US..ggSV......UjjU
UUUUUUU.¦..¦fUV....VU......US...&SU......V..U
UUUUUUU......UVu..cVU......US...cSU.....cUjjU
UUUUUUU......UVq..uVV.¦*.¦cVT...&TUph..qpUUUU
UUUUUUUUVU+UUUVVUVVVU......US....SUUVU+UUUUUU
UUUVUUUVUU.UUUVUUUUUU......US....SSSTS.SSSUUU
Ua..a.............cUU......US....SS......SUUU
V..................UU.¦*.¦.US....TS......SUUU
U...*....*....*....+.......VT....ST..=...TUUU
U...........a.....fUU......US&...SS......SUUU
UU..aUUUVUUUU+UUVUUUU......US....SS..*...SUUU
SSSVSSUUUVUUU.UUVUUUU.¦*.¦.US....+.......SUUU
Seh.eSU............UV......+.....SS..=...SUUU
Srq..SU............VU......US....TT......TUUU
Sq...SV............UU......VT....SS......SUUU
S....SU.¦...¦...¦..UU....jjUS....SSfcf..1SUUU
S....SU...*..UUVUUUUUUUVUUUUSSTSSSSSSTSSSSUUU
S....+.......VVVVVUVVVVUVVVVΩΩΩΩΩΩΩΩΩΩΩΩΩΩUUU
S....SU......UV&.........g&VΩ............ΩUUU
S....SV.¦...¦UV............VΩ.....'......ΩUUU
S....SU......+.............<.............!UUU
Sec.eSU.....cUV&.........c&VΩ............ΩUUU
SSSSSSUUUVUUUUVVVVUVVVVUVVVVΩΩΩΩΩΩΩΩΩΩΩΩΩΩUUU`,
    start: '1,2 e',
    push: '31,6 3,18 41,8',
    actors: {
      guard:
        '12,8n 12,2sp 17,8np 21,2e 37,1w 35,5na2 23,13sp 32,7sa 30,22na 16,16e 11,14w 5,13s2 40,15n 12,28n 7,22e 15,22na2',
      ss: '7,10n2 27,4e2 40,9n 26,21w 26,7w2 29,12s 29,8s2 18,13w 35,22n2 7,28n 9,25n3 25,28n',
      officer: '15,2e 37,10n 39,22n 35,19n 19,25w2',
    },
    music: 'waltz',
    par: 80,
    ceiling: '#5c4c34',
    ground: '#b0a080',
  },
  {
    name: ['Личные покои', 'The Private Chambers'],
    rows: `
UUUVUUUUSSSTSSSSSSSSTSSSTSSSSSSSTSSSS
Ue....eUS.....cSS...........SSfc...fS
U......US......SS...........SS......S
Vq.&...+.......TT.u.......u.TS..=..gS
Uq1....US..*...SS.....*.....ST......T
Ue....eUS......SS...........SS......S
UUUSTSUUT......SS.u.SSTSS+SSSS..=...S
SSSe.eSSS...........SUUVU.UUUS......S
Se....eSS...........SUp....pUS......S
S......SS..*..&SS.u.TU......UT..=...T
S......TT......TT...SV......US......S
T......SS......SS...SU......VS......S
S......SS.&....SSc.sSU......US......S
S......SSSTS.SSSSSTSSU......USSTS+SSS
S......TUUVU+UUUSSTSSV......UUVUU.UUU
S......SUu....uUSg..SU............qpU
T......SUf..........SU............jcU
S.......+j..........+...............V
Sy...jjSUjj.......*.SU..............U
Secy.heSUu....uUS...SUp............pU
SSTS.SSSUUUVUUUUS...TUUUVUUUUVUUKTKUU
OOKO+OOKOOOOKOOOT...SSSSTSSSSKKKa.aKK
Ofq............OS...SS....cySKa....aK
O..............OS.*.SS......SK......K
K..O..O..O..O..+....+.......+.......K
O..............OS...SS......SK......M
Oc.............OS...SS..ys..SK..k...K
OOKO.OOKOOOOKOOOT...TSSSTSSSSK......K
OOOO+OOOKKKLKKKKS.*.SΩΩΩΩΩΩΩΩM......K
Oc.....OK.....cKS...SΩ......ΩK......M
O.......L.....bKS...SΩ..'...ΩK......K
Og......O......+....<.......!Kg....mK
Oqc.....K.....bKS...SΩ......ΩKah...aK
OOOOOOOOKKKLKKKKSSTSSΩΩΩΩΩΩΩΩKKKMKKKK`,
    start: '11,32 n',
    push: '4,6 33,20 8,31',
    actors: {
      guard:
        '18,19sp 18,26w 10,19e2 14,2s 10,5sp 17,2s 17,9n2 6,4na 30,5n 2,19na 29,15w 10,24ea 1,26e 7,26ea2 26,22wa 25,26w 30,23ea',
      ss: '19,15s 10,16e 19,12n 27,1s2 35,5n 30,11e2 6,16n 32,16e2 30,31n 35,30n2',
      officer: '17,15s2 10,1s2 2,3n 31,1s 4,24s',
      dog: '35,17w 26,9s',
    },
    music: 'sneak',
    par: 80,
    ceiling: '#483c54',
    ground: '#a08c90',
  },
  {
    name: ['Военный штаб', 'The War Rooms'],
    rows: `
WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWc.gWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWW...WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWXWWWXWWWWKKKNKKKKNKKKΔΔΔΔWΔΔΔWΔΔΔΔWWWWW
WWWWW...........WK.........cKΔ.......h..cΔWWWWW
WWWWX...'...'...WK..........KΔ...k...k...WWWWWW
WWWWW............+..k...k...+............ΔWWWWW
WWWWW..........cWK..........KΔ...........ΔWWWWW
WWWWWWWXWWWXWW+WWK..*...*...KΔΔΔ+ΔΔΔWΔΔΔΔΔWWWWW
WWWWΔΔΔWΔΔΔWWW.WWK..........KWWW.WWKKKNKKKKKKKK
WWWWΔqj...ΔW....WN..k...k...NWs...WK.....KK.hqK
WWWWΔ.....ΔW....WK..........KW....WK.....KK..qK
WWWWΔ.....WX....WK..........KW....XN.....NK...K
WWWWW.....ΔW....XK.......f..KX....WK..k..KK...K
WWWWΔ..'..ΔW....WKKKNKKKKNKKKW....WK.....KK...K
WWWWΔ.....ΔW....WKKKNKKKKMKKKW....WK.....K....K
WWWWΔd....WX....WK|n.....jj|KW....XN.....N....?
ΔΔΔΔW.....ΔW....XKh........1KX....WK..k..K....K
Δjj.Δ.....ΔW....WK..........KW....WK.....KK...K
Δj..X..'..+.....WM..t...t...NW.....+.....KK...K
Δj..Δ.....ΔW....WK..........KW....WK.....NK...K
ΔΔΔΔW.....ΔW....XKc.........KX....WK..k..KK...K
WWWWΔ.....WX....WK|........|KW....XN.....KK...K
WWWWΔ.....ΔW....WKKKMKK>KNKKKW....WK.....KKKKKK
WWWWΔ..'..ΔW....WWWXWWW.WWXWWW....WK.....NYYYYY
WWWWWc....ΔW......................WK..k..KYm.cY
WWWWΔd....WX......................XN.....KYx..Y
WWWWΔ.....ΔW......................WK.....+..j.Y
WWWWΔf....ΔW......................WKc....KYxjhY
WWWWΔΔΔ+ΔΔΔWWWWXWWWW.WWWXWWWXWWW.WWKKKNKKKYYYYY
WWWWWWW.WWWYYYYWYYYY+YYYWYYYYWWW+WWWXWWWWWΩ!ΩΩΩ
WWWWW2w..cWY................YW..........cWΩ...Ω
WWWWW....wWYfxx.x..x..x..xx.WX...'...'...WΩ.'.Ω
WWWWW.....+...x.x..x..x..xxcYW...........<....Ω
WWWWW....wWY................YW...........WΩ...Ω
WWWWWWWWWWWYYYYWYYYWYWYYWYYYYWWWWXWWWXWWWWΩΩΩΩΩ
WWWWWWWWWWWWWWWWWWWY..jYWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWYh.gYWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWWWWWYYYYYWWWWWWWWWWWWWWWWWWWWWWW`,
    start: '10,4 s',
    push: '41,16 4,19 12,3 21,35',
    actors: {
      officer: '23,13n 40,5s 38,4e2 21,25n2 27,21w 21,16w2 39,10e 40,32w2',
      guard:
        '27,10s 27,4w 20,5wa2 36,5n 5,28n 5,22e2 9,17sa 32,14sp 32,21np 33,28w 14,26np3 20,22ea 39,26s 36,20na 44,28na 5,31ea 9,31wa 26,34w 12,32ea 18,33n 31,33w',
      ss: '18,11s2 30,4s 6,11w 27,25w 30,10w2 25,16s 18,18e 27,18w3 40,15w2 45,25s 8,34n2 27,31w2 37,34w',
    },
    music: 'drill',
    par: 85,
    ceiling: '#343c34',
    ground: '#787c68',
  },
  {
    name: ['Сокровищница', 'The Treasury'],
    rows: `
WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
Wjc.WWXWWWAAACAAACAAACAAACAAAACAAACAAACAAAWWXWWW
Wj..X...bWA..............................AWc..fW
Wh..X....WA..............................AXw...W
WWWWW....+...............................CW....X
WWWWWbccbWA..............................AW...wW
WWWWWWXWWWC...AAACAAAACAAA.AAACAAACAAA...AWW...W
WWWWKKNKKKA...AWWWXWWWWXWW<WWXWWWXWWWA...AAABXAA
WWWWK.c..KA...CW....................WC...CA....A
WWWWN.k..+....AW....................WA...AB....A
WWWWK1...KA...AX....................XA...AA.'..B
WWWWKKNKKKA...AW....WWWXWWWWXWWW....WA....+....A
WWWWWWWWWWA...CW....WVVVVUVVVVVW....WC...AAa...A
WWWWWw..wWC...AW....XV¦...njq¦VW....WA...AA....A
WWWWW....WA...AX....WU....jqgrVX....XA...AB.'..B
WWWWW....WA...AW....WV.....jqrVW....WA...CA....A
WWWWW....WA...CW...'WV...*..jgUW....WC...AA....A
WWWWW....+....AW....>........qVW....WA...AA....A
WWWWW....WA...AW....WV.......oVW....WA...ABa'..A
WWWWW....WA...AX....WU........VX....XA...CA....B
WWWWWcw..WA...AW....XV¦......¦VW....WA...AA....A
WWWWWWWXWWC...CW....WVVVVUVVVVVW....WC...AA....A
WWWWWW...WA...AW....WWWXWWWWXWWW....WA...AA.'..A
WWWWWc...WA...AX....................XA...ABh...B
WWWWW....WA...AW....................WA...CAa...A
WWWWWhc.mWA...CWc...................WC...AAc...A
WWWWWWWWWWC...AWWWWXWWWXWWWWXWWWXWWWWA...AAAA+AA
WWWWKKMKKKA...AACAAAAKKKKNKKKKKAAACAAA...AΩΩΩ.ΩΩ
WWWWK....KA.........AK2.c.....KAs........CΩ....Ω
WWWWMft..KA.........CN..t..t..KA.........AΩ.'..Ω
WWWWK....+..........AK........+..........AΩ....Ω
WWWWKc...KA.........AKh.......KA........fAΩ....Ω
WWWWKKMKKKAAACAAACAAAKKKKNKKKKKAAACAAACAAAΩΩΩ!ΩΩ`,
    start: '5,3 e',
    push: '7,21 45,7 4,2',
    actors: {
      guard:
        '38,28np 39,20np 32,29e 40,6s 12,28np2 31,24wp 5,8e 8,10na2 46,2s 46,6wa 6,13sa 43,20s 5,31e 6,28e 24,28ea2',
      ss: '40,14w 35,2s2 38,24w3 21,25e 16,22n 35,19n2 27,13w 28,19w2 5,20n2 46,25w 22,31n',
      officer: '19,31n 26,23n2 5,10n 46,14s2 5,29n2 27,28w',
    },
    music: 'steel',
    par: 95,
    ceiling: '#3c3844',
    ground: '#88806c',
  },
  {
    name: ['Зимний сад', 'The Winter Garden'],
    rows: `
UUUUUUVUUUΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣΣUUUVUUU
UUUUe...eUΣ.........................ΣUe...eU
UUUUc....UΣ.ΣΣ..ΣΣ..Σ...Σ...Σ...Σ...ΣU....cU
UUUV..&..+...Σ..ΣΣ..Σ...Σ...Σ...Σ....+..&..V
UUUU.....UΣ.........................ΣU....1U
UUUUe...eUΣ.........................ΣUe...eU
UUUUUUVUUUΣ.Σ...Σ.ΣΣΣΣΣΣΣΣΣΣΣΣ..ΣΣ..ΣUUUVUUU
UUUFFFAFFFΣ.Σp..Σ.ΣΣΣΣΣUΣΣΣΣΣΣ..cp..ΣFFFAFFF
UUUFc...fFΣ.......ΣΣf......ΣΣs......ΣFh...cF
UUUF.....AΣ.......ΣΣ......jΣΣ.......ΣA.....F
UUUA.....FΣ.Σ...Σ.ΣΣ.....jjΣΣ...Σ...ΣF.....A
UUUF.....+........ΣU..p...pUΣ...Σ....+.....F
UUUF..l..FΣ.......ΣΣ.......ΣΣj......ΣF..l..F
UUUF.....FΣ.......ΣΣ.......ΣΣj......ΣF.....F
UUUA.....FΣΣΣΣ...ΣΣΣ.......ΣΣΣΣΣΣΣΣΣΣA.....A
UUUF.....AΣΣUΣ...ΣUΣ..p...pΣΣUΣΣΣUΣΣΣF.....F
UUUF.....FΣ........................cΣF.....F
UUUF..l..FU..........................+..l..F
UUUF.....FΣ............%............ΣF.....F
UUUA.....FΣ...p...p...p...p...p...p.ΣA.....A
UUUF.....+..........................UF.....F
UUUF.....FΣ.........................ΣF.....F
KKKFFFAFFFΣ.........................ΣFFFAFFF
KqqKKKLKKKU...p...p...p...p...p...p.ΣKKKMKKK
K..L.....KΣ.........................UKb..bcK
Kf.K.....LΣ.........................ΣM.....K
KKKKx....KΣ.........................ΣK..l..M
UUUL..l..+....p...p...p...p...p......+.....K
UUUK.....KΣ.........................ΣK.....K
UUUKx....KΣ.........................ΣKbb...K
UUUK.....LΣΣΣΣUΣΣΣΣUΣΣΣ.ΣΣΣUΣΣΣΣ.ΣUΣΣKKK<KKK
UUUK.....KKKKKKKKKKUUVU+UVUUUUVU+UVUUΩΩΩ.ΩΩΩ
UUUL..l..KK....mqgKUu.....uUU.......UΩ.....Ω
UUUK....xK.......qKV......fVVf=..=..VΩ.....Ω
UUUKj....L........KU.......UU.......UΩ.....Ω
UUUKq.fxcK........KU.....cuUUf....ghUΩ.....Ω
UUUKKKLKKKKKKKKKKKKUVUUVUUUUUUUUVUUUUΩΩΩ!ΩΩΩ
UUUUUUUUUUUUUUUUUUU...UUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUUU..jUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUUU.hgUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUUU`,
    start: '23,35 n',
    push: '9,34 3,24 20,36',
    actors: {
      dog: '32,12w 32,1w 29,11w3 33,17s 17,16s2',
      guard: '35,6s 23,2s 11,6sa2 23,9n 12,19sp 8,2sa 6,5n2 38,4na 5,11ep 41,11sp 4,34n 4,27s 8,35na2 41,29w 38,25sa2',
      ss: '30,7w 27,1s2 35,23w 25,16s2 4,4e 8,8w2 42,20w 42,26w 42,24w3 35,34w2',
      officer: '17,1e 17,22s3 42,4w 4,16s 38,8s2 29,34s',
    },
    music: 'waltz',
    par: 95,
    ceiling: '#54504c',
    ground: '#8c9080',
    sky: 'day 11,1',
  },
  {
    name: ['Бункер', 'The Bunker'],
    rows: `
WWWΔΔΔWΔΔΔΔWWXWWKKKMKKKKWWXWWWWWXWWWWWWXWWWWWXWWWWWWWW
WWWΔg....cΔW...WKcjj..fKW...WWcw...wWW...WWx....xWWWWW
WWWΔ......ΔW...WK......KW...WW.....cWW...WW.....cWWWWW
WWWW..k...WW...WM..t...MW...WX......XW...WX......XWWWW
WWWΔ......ΔX...XK......KX...XWw.....WX...XW.....hWWWWW
WWWΔ......ΔW...WK......KW...WWjj...wWW...WWx...cxWWWWW
WWWΔΔWΔ+ΔΔΔW...WKKMK+KKKW...WWWXW+WWWW...WWWXW+WWWWWWW
WWWWWXW.WXWW...WWXWW.WXWW...WWXWW.WXWW...WWXWW.WWWWWWW
WWWWs............................................WWWWW
WWWX.............................................XWWWW
WWWWg............................................WWWWW
WWWWWWWXWWWW...WWXWWWWXWW...WWXWWWWXWW...WWWXWWWWWWWWW
WWWKKKMKKKKW...WSSSTSSSSW...WΔΔΔWΔΔΔΔW...WYYYXYYYYWWWW
WWWK2gyKf.KX...XS¦1..n¦SX...XΔh....cΔX...XY..d.dcYWWWW
KKKKy.....KW...WS.....rSW...WΔ......ΔW...WY......YYYYY
Kh.M......MW..'WT..k..gTW.'.WW......WW'..WXd.....Xc.cY
K..M......KW...WS......SW...WΔ......ΔW...WY......X...Y
KgjK..y...KX...XS¦....¦SX...XΔ......ΔX...XY..d...Y..cY
KKKKKMK+KKKW...WSSTS>SSSW...WΔΔWΔ+ΔΔΔW...WYYXY+YYYYYYY
WWWWWXW.WXWW...WWXWW.WXWW...WWXWW.WXWW...WWXWW.WWWWWWW
WWWW.............................................WWWWW
WWWX.............................................XWWWW
WWWW.............................................WWWWW
WWWWWXW.WXWW...WWXWW.WXWW...WWXWW.WXWW...WWXWW.WWWWWWW
WWWWWXW+WWWW...WZZΓZ+ZZZW...WKKNK+KKKW...WΩΩΩΩ<ΩΩΩWWWW
WWWW......WW...WZy...ycZW...WKe....eKW...WΩ......ΩWWWW
WWWW.x..x.WX...XZ.....hZX...XK......KX...XΩ......ΩWWWW
WWWXhx....XW...WΓ.....yΓW...WNq.k...NW...WΩ..'...ΩWWWW
WWWW......WW...WZ.....hZW...WKq....cKW...WΩ......ΩWWWW
WWWW.....mWW...WZ....jjZWs..WKef...eKW...WΩ......ΩWWWW
WWWWWWXWWWWWWXWWZΓZΓZZZZWWXWWKKKNKKKKWWXWWΩΩΩΩ!ΩΩΩWWWW
WWWWWWWWWWWWWWWZ...ZWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWZ..mZWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWZc.cZWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW
WWWWWWWWWWWWWWWZZZZZWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW`,
    start: '48,3 w',
    push: '17,30 3,16 49,16',
    actors: {
      guard: '14,22ep 13,16np 12,29e 26,25np2 22,1s 22,5wa 35,4wa2 9,13s 5,17ea 43,13s 48,17wa 5,25ea 9,29na',
      ss: '5,22e 5,10w 22,21e2 13,9n2 20,10e3 9,1s 30,2s 4,13s2 18,14s 22,14s 17,16e2 35,13s 30,17e2 5,29n2 30,27n2',
      officer: '12,1e 31,21s3 4,1s2 17,3e 31,13s 48,13s2 31,29n 35,27n',
      mutant: '17,28n 22,25w 22,29n2',
    },
    music: 'alarm',
    par: 90,
    ceiling: '#343840',
    ground: '#646c74',
  },
  {
    name: ['Тронный зал', 'The Throne Room'],
    rows: `
SSSSSSSVVVVUVVVVVVVUVVVVVVVVUVVVVSSSSSSS
Sogc.cSVc......................fVSrrh..S
S.....SV...........c............VSq....S
S.....SU........................VS.....S
S.....SV........................VS.....S
SS...SSVc¦jj.*¦....¦....¦*...¦f.VSS...SS
SSSTSSSV........................VSSSTSSS
Sc....SV........................US....hS
Sa....TV........................VS.....S
S..*..SV........................VS..*.cS
T....aSVc¦....¦....¦....¦....¦.cVT....&T
S.....+......*.....*.....*......VS....hS
S.....SV........................VS.....S
S.....SV........................VS....jS
T..*..SV........................VT..*.&T
S....aTUc¦....¦....¦....¦....¦..US...jjS
S.....SV........................VS....&S
S.....SV.....*.....*.....*......VS.....S
S.....SV.........................+.....S
Tc.*..TV........................VS..*..T
Sa....SVc¦....¦....¦....¦....¦.cVT.....S
Sn....SV........................VS....&S
S....hSV........................VS....cS
SSS.SSSVV.VVUVVVVVVV.VVUVVVVVV.VVSSS.SSS
UUU+UUVUU+UUUSSSTSSS+SSTSSSKKK+KKMKK+KKK
Uf..........US&.........h&SK......wg..cK
Vc..=...=...VT............TM...........M
U...........US...........cSK..........cK
Uf.........cUS&.........c&SKw....wc..mwK
UUUUVUUUVUUUUSSSSTSSSSTSSSSKKKKMKKKMKKKK
SSSSSSSSSSSSSSSS...SSSSSSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSS..jSSSSSSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSScjqSSSSSSSSSSSSSSSSSSSSS
SSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSSS`,
    start: '19,28 n',
    push: '3,6 36,6 17,29',
    actors: {
      mecha: '10,2n',
      ss: '2,20n 1,7s 5,21n2 38,8s 37,14s2 1,25e2 34,28w2',
      officer: '1,13e2 38,22n',
      guard: '1,28e 7,27w 38,25s',
    },
    music: 'boss',
    par: 60,
    ceiling: '#483c54',
    ground: '#a08c90',
  },
  {
    name: ['Музей тирана', "The Tyrant's Museum"],
    rows: `
UUUUUUUUUUUUUUSSSSSUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUSg.hSUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUUUUUUUUUSj..SUUUUUUUUUUUUUUUUUUUUUUUU
UUUUUUVUUUUVUUUSTSTSSSSTSSSUUUVUUUUVUUUUUUU
UUUUq&j.&.....US.agaj.....SUr.........U.gqU
UUUVqj........UT..jj......SVq.........V..jU
UUUU..........US..........SU..&..&..&.V..sU
UUUU....&.....VS..........TU..........UUUUU
UUUUUUVUUU...&USSSTSSS...aSUUUVUUU....UUUUU
UUUSSTSSSV....UVVUVVVT....SSSTSSSV..&.UUUUU
UUUS....SU....UVjjj.VS....SS....SU....UUUUU
UUUS....SU....UVjf..VS...aSS....SU....VUUUU
UUUTu...+.....+.....+.....+.....+...&.UUUUU
UUUS...uSU.&..UV...¦VSa...SS&...SU....UUUUU
UUUS....TUUVUUUV....USSTSSSS...&TUUVUUUUUUU
UUUS....SSTSSSSV....VVUVVVVS....SSTSSSSUUUU
UUUS.......quqSU..........VT......&g&cSUUUU
SSST........cqTV...¦...¦..US.......g..TUUUU
SjjSu.........SV..........VS..........SUUUU
S..T.....u..u.SV..........VS.&........SUUUU
SjjSSS.SSSTSSSSVV.VVVUVVVVVSSS.SSSTSSSSUUUU
SSSUUU+UUSSSSTSSS+SSSUUUUVUUUU+UUSSTSSSUUUU
UUUU....US¦jj......¦SU......uu..US..jgSUUUU
UUUU....UScj........SU..........US...&SUUUU
UUUV....+...........TV..........VT...jTUUUU
UUUUa...US¦.........SU.........uUS....SUUUU
UUUU...aVSSSTSSS....SU..........US....SUUUU
UUUU....UUVUUUUS....+...........+.....SUUUU
UUUU.....a.qajUT....SU..........US....SUUUU
UUUV.........jVS....TV.........hVT....TUUUU
UUUU..........US....SU.........uUS&...SUUUU
UUUU..........US¦..¦SUu.......qqUS&..&SUUUU
UUUUUUUVUUUU.UUSSS.SSUUUVUUUUVUUUSSS+SSUUUU
UUUVVVVVVKKK+KKUUU+UUΩΩΩΩΩΩKKKKMKKKK.KKUUUU
UUUVor..VK....KUu..uUΩ....ΩK.c........KUUUU
UUUVr....M.k..MV....VΩ.'..ΩKf=..=..=..MUUUU
UUUV.....T....KU...fU!.....+..........KUUUU
UUUV.....Kn..fKUu.cuUΩ....ΩKf.........KUUUU
UUUVVVVVVKKMKKKUUVUUUΩΩΩΩΩΩKKKMKKKKMKKKUUUU`,
    start: '17,37 n',
    push: '9,36 3,19 38,5 16,3',
    actors: {
      ss: '7,4s 25,4s 17,5s 37,4s 7,11w 13,18w2 16,10s 18,15s2 37,16w 9,31n2 14,22s 29,31w 37,22s 37,30n2 31,37e 28,34e',
      guard: '13,5s 4,4ea2 33,7sa 4,10s 31,10sa 13,29w 4,31n 10,23s 30,25n',
      officer: '24,10s2 29,4e 23,16w 17,28n2 10,37n',
    },
    music: 'waltz',
    par: 95,
    ceiling: '#483c54',
    ground: '#a08c90',
  },
];
