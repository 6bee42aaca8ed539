/** The fourteen maps as one sees them from above; `rules/maps.ts` reads them, `tiles.ts` tells the signs. */
export const worldText = `
=== coach7|Вагон 7|express|coach|express|coach|.
#====#====#====#====#====#====#=====#
#aZN$#c..$#$..d#e..f#$..$#$..i#j.&&.#
#$.S$#$..b#$..$#$..$#g..h#$..$#k...C#
##.####.####.####.####.####.####.####
X.....!........?......1...3...4....2Y
,,,,,,,,,,,,,,,,,,,,,,1,,,,,,,,,,,,2,
#=P=^===#=O=^===#=T=^===#===^===#===#
--
? doc travelrules
! doc cherrynote
S spawn
P exit platform X if at=1
O exit whit X if at=2
T exit terminus X if at=3
a npc cherry
b npc pellin if !knows:pellin
c npc sewing
d npc accordion
e npc haldor
f npc sellwyn
g npc bride
h npc groom
i npc nosleep
j npc ilyena
k anchor samovar
C chest tea:2 credits:60
1 spot corridor_dash once if ticket=1
2 foe lesson2 once if suitcase=0
3 foe dark_a once if dark
4 foe sweet_a once if cake>1
Z spot bed if tunnel=0
N spot mine if tunnel=3
X exit coach8 Y
Y exit diner X

=== coach8|Вагон 8, спальный|express|night|express|coach|.
#====#====#====#====#====#====#====#
#&.s&#&.s&#&.s&#&.s&#&.s&#&..&#&..&#
#a..b#c..D#$..d#e..F#$..f#g..$#h..C#
##.####.####.####.####.####.####.###
Z.......1.?........2.....!.....3...Y
,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,
#===^===#===^===#===^===#===^===#==#
--
? doc lullaby
! doc dreambook
s switch snores
a npc ludvig
b npc upper
c npc emmerly
d npc mirabo
e npc grevald
f npc twinsisters
g npc pram
h npc halfsleep
D doc sleeprules
F doc grevaldnote
C chest book1:2 cone:nightlamp lantern
1 foe sleep_low
2 foe sleep_low if suitcase>1
3 foe kettle_a
Y exit coach7 X
Z exit lastcoach Y

=== diner|Вагон-ресторан|express|diner|diner|diner|.
#===#===#===#===#===#===#===#======#
#$.$!$.$..$.$.$..$.$.$..a?.#TUVW#D.#
#btb.ctd..$t$.e..$t$.f..,,..g......#
#..$.$.$..$.$.$..$.$.$..,,..#K.h.i.#
,,,,,,,,,1,,,s,,,,2,,M,,3,,,,,,,,,C#
X,,,,,,,,1vvvvvvv,,,4,,,,,,,,,,,,,,Y
#===#===#===#===#===#===#===#======#
--
? doc recipe
! doc bill
t decor table
a npc singer
b npc arguers
c npc dravick
d npc quillane
e npc professor
f npc waiter
g spot kitchen once if suitcase>0
h npc galdo
i anchor samovar
T decor tanks
U spot nothing
V decor rack
W decor rack
D doc menu
1 foe lesson3 once if suitcase=1
2 foe kettle_b if suitcase>1
3 foe kettle_a if suitcase>1
4 foe dark_b once if dark
s spot speaker if cake=5
v switch candles if cake>5
M doc birthday if cake>5
K doc cakeslip if cake>3
C chest soup:1 sugar:3
X exit coach7 Y
Y exit luggage X

=== luggage|Багажный вагон|express|wood|diner|luggage|.
########################################
#qq!o.oo#..C?o#.o..o..q#oo.....q..oo.L.#
#o......#.oo..#..o....o#......oo.......#
X....1......o....2..a......3....q..E...#
X..........o...b............o..........#
#o.q..o#..o..o#..0...4.5.6#.o..D..oo.c.#
#oo....#o.....#..o.......o#oo......o...#
########################################
--
? doc dashletter
! doc boxlabel
q decor crate o
o destr box
a npc orlec
b npc boxed
c anchor samovar if won_elder
0 switch bags 0
4 switch bags 1
5 switch bags 2
6 switch bags 3
1 foe dash_a
2 foe dash_b
3 foe aunt once
E npc elder if !won_elder
D doc bags
C chest credits:120 cone:pickles glasses
L chest cone:handle bun:2 if solved_bags
X exit diner Y

=== platform|Vessmark, перрон|base|station|station|platform|:
~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~
~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~
++++++++++++++++++++++++++++++++++++++++++++
++++++++T+++++++++++++T+++++++++++++++++++++
:::::::::::X::::::::::::::::::::::::::::::::
:a::::p:::::::b:::::p::Q::::c:::::p:::::d:::
::::::::::1::::::::::::::::::::::2::::::::::
::$$::::$$::::e::::::::::f::::$$::::$$::::::
:::!::::?:::::::P::::::::::::::::U:::O:::g::
:N::::::::h:::i::::::k:::R::::::::j:::3:::::
###::#################::#######::#######::##
   M:                 C:       K:       L:  
############################################
--
? doc kiosk
! doc lostdog
T decor train
p decor planter
X exit coach7 Y
a npc pies
b npc vessmark
c npc soldier
d npc pavrin
e npc kestrin
f npc flamlet
g npc lirra
h npc clockman
i npc dog
j npc ysmene
k anchor samovar
N doc board
1 foe clerk_a
2 foe clerk_b
3 foe clerk_a
M exit supply X
C exit control X
K exit storage X
L chest credits:200 book1:3
O decor kiosk
P decor pylon
Q decor trough
R decor medic
U decor glasscol

=== supply|Склад снабжения|supply|steel|station|store|.
##########^####^####^####^##########
X.!?o.#RS.o.o.#..0..1..2..3..4..#RR#
#.o...#...oo..#.................#..#
#..6..#.R....o#..=====...=====..#.C#
#.oo..#..o.R..#.................#..#
#.R..........7.........8...........#
###.####...############..###########
#...L.o#...#R...R...R.#...o..o..o..#
#.a....#...#..........#..o..9..o...#
#..R.R.....#..D...b...#.....oo.....#
#.......e..#RF..R...R........c...oK#
####################################
--
? doc incubator
! doc invoice
X exit platform M
R decor rack
o destr box
a npc storekeeper
b npc brosk
c npc tamsel
e anchor samovar
0 switch steam 0
1 switch steam 1
2 switch steam 2
3 switch steam 3
4 switch steam 4
6 foe store_a
7 foe store_b
8 foe clerk_b
9 foe store_a
D doc steam
C chest credits:150 cone:hotrail relics:1 valve if solved_steam
K chest book1:4 tea:2
F decor furnace
L decor locked
S decor shelf

=== control|Диспетчерская|control|station|station|control|.
######^####^####^####^####^###
#F.....R?....M........H.....!#
#............................#
#..0....1....2....3......b.U.#
#............................#
#............................#
#.L............L........##.###
X....6......7...........#....#
#.....a.................#D.d.#
#W........S......C..T...#....#
##############################
--
? doc callsheet
! doc log
X exit platform C
F decor screen map
R decor chart
M decor screen
H decor holo
L decor longdesk
0 switch signals 0
1 switch signals 1
2 switch signals 2
3 switch signals 3
6 foe clerk_c
7 npc revizor if !won_revizor
a npc dispatcher
b npc velia
d npc voice
D doc timetable
C anchor samovar
U decor tube
S decor starmap
T decor desk
W decor heater

=== storage|Камера хранения|storage|steel|station|store|.
########################################
X..O..#RRRR.RRRR!RRRR#....0..1..2..3..4#
#.a...#..............#.................#
#.....#RRRR.RRRR.RRRR#..........oo.....#
#..........6.........7..............C..#
#.....#RRRR.RRRR.RRRR#....8............#
#.D...#........b.....######.############
#..e..#RRRR.RRRR.RRRR#.........o..o....#
#.....#......9.......#..o..............#
#..N..#.o..oo..o..F..#.....f.......Y...#
########################################
--
! doc glovepair
X exit platform K
R decor cabinet
o destr box
a npc zelna
b npc umbrellaman
e anchor samovar
f npc furcoat if !won_furcoat
0 switch hangers 0
1 switch hangers 1
2 switch hangers 2
3 switch hangers 3
4 switch hangers 4
6 foe coat_a
7 foe coat_b
8 foe coat_c once
9 foe coat_a
D doc receipts
F doc augusta
C chest credits:220 book2:1 relics:1 if solved_hangers
Y npc mycase if won_furcoat
N decor notice
O decor door

=== whit|Whitmarrow, площадь окошек|whitmarrow|whit|whit|office|:
#############################################
#=^=#=^=#=^=#=^=####P:####=^=#=^=#=^=#=^=####
#::::::!::::::::::::::::::::::::::::::::::::X
#::p:::::c:d:e:f:::::::::::::::::::::p::::::#
#::::::::::::::::::::::S:::::::::::::::::g::#
#"""""":::::::::::::::::::::::::::::""""""""#
#"""""":::h::::::::6::::::::7:::::::""""n"""#
#""y"""G::::::R::::::::k::::::::::::""y"""""#
#::::?:::::i:::::::O::::::::::::j:::::::::::#
#::p::::::::::::::::8:::::::::::::::D:p:::::#
####::########::###############::############
   A:        B::              Q:             
#############################################
--
? doc poem
! doc hours
X exit platform X
S decor star
P exit palace Z
p decor planter g
y decor palm
c npc queuelast
d npc queuemid
e npc queueask
f npc queuefirst
g npc vostrik
h npc newspaper
i npc basko
j npc lutessa
k anchor samovar
n npc bench
6 foe paper_a
7 foe paper_a
8 foe paper_b
D doc notice
A exit offices X
B chest credits:260 book2:2
Q chest cone:ticketstub jade:40 ribbon
O decor dais
R decor ring
G decor sign

=== offices|Канцелярия|whitmarrow|office|whit|office|.
######################################
X....#B?.B..B#..0...1...2...3...4....#
#....#.......#.......................#
#.a..#...b...#..,,,,,,,,,,,,,,,,,,...#
#.........6..#......7...........8....#
#.D..#B..B..B#.......................#
#....#...............c...O....#####.##
#.k..#B..B..B####.#############.....!#
#........9..........R..R..R...#..w..F#
#.e..............d............#......#
#.........Lpppppp..P.......C..#..E...#
######################################
--
? doc memo
! doc form11
X exit whit A
p switch keys
P doc score
B decor books
R decor cabinet
0 switch queue 0
1 switch queue 1
2 switch queue 2
3 switch queue 3
4 switch queue 4
a npc janitor
b npc archivist
c npc windowgirl
d npc nerinna
e npc inventor
k anchor samovar
6 foe paper_a
7 foe paper_b
8 foe paper_c once
9 foe paper_b
D doc rules13
E doc refusal
w npc window7 if !won_window7
C chest relics:2 credits:300
L decor lamp
O decor desk
F decor figurine

=== palace|Дворец, парадная лестница|palace|palace|palace|palace|.
##^###^####^####WW####^####^###^##
#...............................?#
#..6....,,,,,,,,,,,,,,,,,,....7..#
#.......,,,,,,,,c,,,,,,,,,.......#
#.###########.,,,,,,.###########.#
#...........#.,,,,,,.#...........#
###########.#.,,,,,,.#.###########
#........!..#.,,,,,,.#...........#
#.###########.ss,sss.###########.#
#.............,ss,ss.............#
#.............sss,ss.............#
#.....8.......,ss,ss......9......#
#.............ss,sss.............#
#..d..........,sss,s..........m..#
#.......O.....,,,,,,.O.......D...#
#....k........,,,a,,..q.w.e.r.t..#
################ZZ################
--
? doc forty
! doc oath
Z exit whit P
W exit wardrobe X
s spot spider_endless
a npc sabrel if !knows:sabrel
c npc captain if !won_captain
d npc dorrin
m npc maid
k anchor samovar
6 foe guard_b
7 foe guard_c once
8 foe guard_a
9 foe spider_a
D doc leftwall
O decor column
q decor case cake
w decor case cube
e decor case orb
r decor case shard
t decor case empty

=== wardrobe|Дворец, гардероб|palace|palace|palace|palace|.
#####^#####^#####^#####^####
#RRRRRRRRRRRRRRRRRRRRRRRRRR#
#..........................#
#...Q.....Q.....Q.......F..#
#,,,,,,,,,,,,,,,,,,,,,,,,,,#
#......................b...#
#..........a............C..#
#.D................!.......#
#############XX#############
--
X exit palace W
R decor rack
Q decor counter
! doc loop
a npc keeper
b npc rhaniel
D doc tokens
C chest credits:350 cone:secondhand jade:30
F decor figurine cone

=== terminus|Конечная|terminus|dusk|terminus|terminus|:
~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~
~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~
++++++++++++++++++++++++++++++++++++++++
+++++++++++++++++T++++++++++++++++++++++
:::::::::::::::::::X:::::::::::::::::::Y
:p::::a:::::::::::::::::::::::b::::::p::
::::::::::::6:::::::::7::::::::::::8::::
::$$:::::$$::::::c:::::::::$$:::::$$::::
::::::::::?:::::::::::::::::::::::!::::d
"""""""""""::R:::::::::::::"""""""""""""
"""y"""e"""::::9:::::::f:::"""""g"""y"""
"""""""""""::::::::k:::::::""D""""""""""
""""""""""""::q:q:q:q:A:::""""""""C"""""
########################################
--
? doc dedication
A doc alarmtag
q switch alarms
! doc noentry
T decor train
X exit coach7 T
Y exit lastcoach X
p decor planter g
y decor palm
a npc stationmaster
b npc maelor
c npc schedule if !won_schedule
d npc mirrel
e npc granny
f npc thevessmark
g npc cowgirl
k anchor samovar
6 foe sleep_a
7 foe sleep_b
8 foe last_clerks once
9 foe sleep_c
D doc last_board
C chest credits:400 book3:1 relics:2
R decor arch

=== lastcoach|Вагон 14|express|ghost|terminus|coach|.
#====#====#====#====#====#====#====#
#&..&#$..$#&..&#$..$#$..$#&.%&#$..$#
#a..!#..b.#...c#....#..d.#..C.#..ge#
##.####.####.####.####.####.####.###
X?.....6........7.........8........Y
,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,,
#===^===#===^===#===^===#===^===#==#
--
% doc letterhome
? doc diary
! doc seat14
X exit terminus Y
Y exit coach8 Z
a npc silvette
b npc fennick
c npc wrenna
d npc trainvoice if !end_gift
e npc lastone if !won_lastone
g npc trainvoice if end_gift
C anchor samovar
6 foe sleep_b
7 foe sleep_c
8 foe sleep_b
`;
