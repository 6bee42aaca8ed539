/** Row for row what `cindervale` tells. */
export const cindervale = `
:: town
= Cindervale, the edge of the square | Cross the square to the lost property office
Over the square stands the noon. It has been standing there so long that it has dented the cobbles. Nobody has a shadow, not even the monument, and the monument is embarrassed about it.
There are people on the square. Forty or so, with briefcases, with string bags. They stand where they were walking. They smile. There was a breath of wind, and they rustled softly.
People are walking about the square. Unsteadily, as after a long ride. One of them sniffs at the milk in his string bag, and decides not to draw any conclusions. The clock says thirteen minutes past twelve.
On the far side is a yellow house with two storeys. A sign says “Lost Property Office”, and below it “Lunch”. Upstairs one window is lit.
On the left, in the shade of an awning, is a canteen. Its door is ajar; it smells of rissoles. Above the square is the clock tower. The tower has an iron door.
* Put on the helmet and walk out on the square.
* Cross the square, like people do.
* Cross the square. It is only some hundred metres.
* Look for the Measurer’s shadow.
* To the canteen.
* Buy a newspaper. There is a kiosk, in the shade.

:: kiosk
= The newspaper kiosk | Read it and come back
There is nobody in the kiosk, but somebody sweeps the change off the glass. The newspaper is warm; its ink comes off on your fingers. It has tomorrow’s date. The headlines are small, and you know all the news.
> BATTLE AT BUS DEPOT. Washstand recovering, may receive visitors.
> TARIFF OWES FAVOUR. Stock exchange closed, everybody looking out of window.
> ROOF MISSING. Found in usual place. Tracks lead upwards.
> PEARL BARLEY EXISTS. Eyewitness account by a lieutenant.
> WHAT COMES AFTER FOURTEEN? Scientists argue with a sentry.
> RIVER DOWN BY TWO BOOTS. Heron awards marks.
> A LIFT GOING DOWN. Science fiction or the near future?
> QUEUE MOVES UP. No details.
> NAME FOUND. Owner is asked not to say it aloud.
On the last page is the forecast: “Tomorrow. Possibly.”
* Fold the newspaper into a hat and go back.

:: end_noon
= The square | Lunch
For the first twenty metres you think that it is hot.
Then that you should have asked the old man about... What old man? About what?
Then there is one thought left, a short one. You carry it before you like a full plate. The thought is: “There’s the window.” Another ten metres. “There’s.” Another five.
It is nice. It is bright. You need not go anywhere. Beside you stands a woman with a string bag, and smiles. You smile, too.
A wind has come up from the north. You rustle softly.
In the window on the second floor the curtain has moved. Somebody looks down, counts the people on the square and writes in one more. The pen is pressed so hard that the paper tears.

:: shade
= The square, along the wall | Walk forty-three paces
You look for your shadow and find two. The second one stands behind the first, and does not push in front.
The Measurer wrote: forty-three paces to the shadow. You put your heel to the wall and count. The people on the square follow you with their smiles, without turning their heads.
At the forty-third pace it is cool under your feet. A strip of shadow, as narrow as a ruler, runs along the houses. There is nothing to throw it. They forgot to take it in, in eighty-six, together with the morning.
You walk on it as on a beam, with your arms out. The noon is beside you; you could touch it with your elbow. It breathes rissoles on your cheek.
The shadow leads to the tower, goes round it and ends at the steps of the yellow house. On the stone at the edge somebody has written in pencil: “44.”
So it has been measured after all. You will tell him.
* To the iron door of the tower.
* To the yellow house.

:: square
= The square | Cross it to a song
You walk in time to a song that lacks two strings. The noon bends down to you, listens, finds nothing to take hold of, and straightens up again.
You pass between the people. Close up, they smell of hay. The woman with the string bag has milk in it, a three-cornered carton. The man has flowers under his arm, made of paper, though they must have started out as real ones. On his wrist is a watch. The watch says twelve, and there is a note on it: “Zoya, 18.05, at the fountain.”
The fountain is right here. It is dry, and there are coins in it. All of them heads up. They all made the same wish.
In the middle of the square you stop. You should not; it is a short song. But somebody had to stop here for once, and walk on.
* To the iron door of the tower.
* To the yellow house.

:: square_after
= The square | Go into the lost property office
A square like any other. Pigeons. Everybody has a shadow, a short one, brand new; people tread on them and apologise.
The man with the paper flowers is standing by the fountain and looking at his watch. He looks at it as if the time on it could be talked round.
@Man: Could you tell me how long it is until six?
@You: Five hours and a bit.
@Man: Is that all.
He sits down on the rim of the fountain and begins to wait. You can see that he knows how.
The man with the paper flowers sits on the rim of the fountain and waits. He holds the flowers so as not to crush them.
Halvik runs past, buttoning up his uniform jacket. He shouts as he runs: “I told you I’d make it!”
* Climb the steps of the yellow house.
* Look into the canteen. It is safe now.

:: canteen
= Canteen No. 1 | Get through the kitchen
It is cool. Linoleum. The flies keep to a timetable. At the tables people are finishing their meals. They finish neatly, with bread, and their plates are full.
@Serving woman: Take a tray, don’t hold up the line! Soup, main course, stewed fruit!
You say that you only want to get through.
@Serving woman: Everybody only wants to get through. Will you have borscht? The sour cream’s today’s.
The linoleum is wet. The chairs stand on the tables, legs up, and have a rest. The flies are looking for their timetable.
@Serving woman: We’re cleaning! Oh, it’s you. Go through, but keep to where it’s dry.
It is today’s. It has been for twelve years. The spoon stands up in it and throws a shadow: the only shadow in town, and that one is under a lid.
It is today’s. It has been for twelve years. Only today it has at last begun to turn into yesterday’s.
At a far table somebody suddenly puts down his fork. He looks at it. He says: “I believe I’ve had enough.” And weeps for joy.
At the back you can see the door to the kitchen. Behind it are a draught and a yard.
* Take a tray. It would be impolite not to.
* Drink some stewed fruit. Standing up.
* “Thank you, I’m full.” And to the door.
* Keeping to where it is dry, to the kitchen door.
* Go back out on the square.

:: compote
= Canteen No. 1 | To window 4
The stewed fruit is cold. A pear lies on its side in the glass, like a whale. You drink standing up, so that nobody will get any ideas, and put down the glass. The glass is empty.
You wait. It stays empty.
@Serving woman: That’s it. We’re out of stewed fruit.
She says it, and does not believe herself. She looks into the tank. She taps it with her ladle. Then she takes off her cap, and under the cap is a permanent wave, which she had done on the morning of that day, for the evening.
@Serving woman: The canteen is closing for cleaning! Finish your meals, citizens! I mean really finish them!
At the tables people get up. Their legs have gone to sleep; they all hold on to each other and laugh. The technician runs for the exit, shouting that he has left the works open. You tell him about the sandwich, that it was very good. He stops, thinks, and waves it away.
* Go out with everybody else.

:: canteen_tray
= Canteen No. 1 | Get through the kitchen
The tray is wet, as it should be. Borscht. A rissole with mashed potatoes, and waves in the mash where the spoon went. Stewed fruit, with a whole pear in it, as in an aquarium.
You put it all on a table by the window. A chair has been pulled out exactly far enough for you. Opposite sits a man in the uniform of a clock technician, finishing his borscht. Beside him, on a napkin, is the place where a sandwich was.
@Technician: I’m just here for a minute. I’ve left the works open up there. I’ll eat and I’ll go.
@ Enjoy your meal.
The steam rises and forms the letter S. For “sit down”, probably.
* Sit down and eat. Like a human being.
* “And where’s your sandwich?”
* Take the tray to the dishwashing.

:: canteen_sandwich
= Canteen No. 1 | Remember the sandwich
The technician looks at the napkin. His spoon stops halfway, and the borscht waits in it without dripping.
@Technician: The sandwich...
@ But I took it up with me. With sausage. I opened the works, and I put it down somewhere, so as to have my hands free. Somewhere flat. There’s a sort of tooth there, very handy.
@ And then they stopped. So I think: well, if they’re not going anyway, I may as well have something hot.
He grows pale. Then the borscht has its way; the spoon arrives, the face smooths out.
@Technician: I’m just here for a minute. I’ve left the works open up there.
You move away from the table very quietly, together with what you now know.
* To the kitchen, into the yard.

:: end_lunch
= Canteen No. 1 | Finish your meal
The borscht is hot. The rissole is an honest one. You had no idea how hungry you were: the last time you had a real lunch was as a child, in a canteen just like this, and they told you, too, not to hold up the line.
You finish. There is borscht on your plate again. Well, it is nice when people are generous.
Outside the window are the square, the noon, and people standing and smiling. They are all right, and you are all right. The man opposite tells you about the works. You nod. He tells you about the works.
You were supposed to go up somewhere around here. To the second floor, wasn’t it. You will certainly go up.
Just this stewed fruit first.
< Put down the stewed fruit. Stand up. It can be done, if one is quick.

:: canteen_no
= The canteen yard | Find a way to the lost property office
@Serving woman: Full, he says. That’s the second one in all this lunchtime, and both of them full. The first one went to the window, too. A thin man.
The kitchen. Vats, steam, a woman chopping onions. She is not crying: she ran out of tears in October eighty-six. She points her knife at the back door.
The yard is narrow. In it lies an eternal strip of coolness, and in that an eternal cat. A fence, a hole in the fence, and right behind it a yellow wall. The back entrance of the lost property office.
Up the wall of the canteen runs a fire ladder. It ends on the roof, and from the roof it is two steps to the tower.
You look at it, and remember the depot. Every watchman is thinking about the door.
You tilt back your head, and it spins. You are no man for roofs. You are a man for the ground.
* Up, and over the roofs to the tower.
* Look into the bus that stands in the side street.
* Through the hole in the fence, to the back entrance.

:: bus
= The side street, a bus | Find out why you know it
The bus is yellow, with a sign that says CHILDREN. Outside it is summer. Its windows are covered in ice.
The door is open. Inside one can see one’s breath. They sit in pairs, in woollen hats, twenty-seven of them. As still as fish in winter. The teacher is standing in the aisle with one finger raised, counting.
@Teacher: Twenty-five. Twenty-six. Twenty-seven...
She looks at the empty seat by the window. Her lips are white. She lowers her finger and starts again from one. For twelve years somebody has been counting children, and for twelve years there has been one too few.
The engine is ticking over. The driver warms his hands and glances at the clock: it has started. But still she does not sit down. Twenty-seven. One cannot leave like that.
In the ice by the empty seat somebody has breathed a hole, as large as a copeck.
* Say: “Twenty-eight. I’m here.”
* Leave, before you are called to the blackboard.

:: bus_seat
= The side street, a bus | Go to the window
The finger stops at you. The teacher looks up at you. It used to be the other way round.
@Teacher: Where have you been?
@You: Giving away my mitten.
@Teacher: You’ll freeze your hand off. Sit down.
You sit down. Your knees press against the seat in front. The boy beside you, a freckled one in a hat with a bobble, holds out half a tangerine without a word. He has been keeping it for you. It has not even dried up.
Through the hole in the ice you can see the square. The yellow house. Upstairs a window is lit, and somebody in it is blowing on her fingers.
@Teacher: Twenty-eight. That’s everybody.
She closes her eyes, and for the first time she sits down. When you get off nobody calls after you. You have been counted. That stays, it turns out.
You eat the tangerine piece by piece, all the way to the steps.
* To the yellow house, through the hole in the fence.

:: roofs
= The roofs of Cindervale | Get into the tower
The tin is hot. You walk bent low, behind the chimneys, from shadow to shadow. The shadows here are small, the size of a palm, and you can see that they are being held on to.
From above, the town looks like a table at which somebody has fallen to thinking. There is the kiosk. There is the bus; children are sitting up straight in it, two by two. One seat by the window is empty, and in the frosted glass beside it somebody has breathed a hole.
At noon, in summer, a frosted window.
You stand and look until your soles begin to smell. Then you jump. Two steps over the yard; below, the cat raises its head, and for a second you are on the garages again, with your arms spread.
You stand and look until your soles begin to smell. Then you jump. Two steps over the yard; below, the cat raises its head, and your arms spread by themselves. They must have learned that somewhere.
There is no wind. But you have got there.
* In by the dormer window of the tower.

:: tower_door
= The tower | Get in
The door is of iron, and has no handle. It has a spyhole, and below the spyhole a slot for papers.
> STAFF ENTRANCE. PROVE THAT YOU ARE A WORKER
You knock. The spyhole blinks. It is not very pleasant when a spyhole blinks.
The work sheet under your jacket rustles with all its names at once. Dusya, Semyonov, Uncle Vitya. They seem to be pushing to the front.
You show your receipt. The spyhole reads it, and closes. You show your hands. The spyhole opens, looks at your palms, and closes again, with sympathy this time.
The spyhole knows you, and the lock clicks by itself.
* Push the work sheet through the slot.
* Go up to the clock.
* Go to the yellow house.

:: tower_in
= The tower | Climb up to the clock
The sheet creeps through the slot for a long time, metre after metre. Behind the door somebody is reading it aloud, in a whisper. At Uncle Vitya there is a sniff.
The lock clicks. There is nobody behind the door. On a nail hangs a jacket that says WATCHMAN, and here that is probably the trade.
It is a spiral staircase. On the wall somebody’s height has been marked: “Lyosha, technician, 1961”, “1962”, “1963”. By the fourth turn Lyosha has outgrown you, and from there on, it seems, he just goes to work.
Above you it is ticking. Or rather, above you there is a silence of such a shape as if there ought to be ticking in it.
You find the sheet on the top step, neatly rolled. Against every name there now stands a time of ending: “06.00.” They have all been sent home.
* To the works.

:: clock
= The clock of Cindervale | Find out why it has stopped
The cogwheels are as tall as you. Everything is oiled, everything shines, everything is ready. And everything stands still.
Through the glass of the dial comes the noon. You are seeing it from the inside: it is tired. Its edges are frayed, and in the middle some other sky is showing through, a lilac one.
Between the big wheel and the small one, on a handy flat tooth, lies a sandwich. Bread, butter, sausage. A second slice covers it, so that it will not go dry.
Twelve years. The town, the square, forty people, the bus, the window. Sausage.
You reach out. The teeth are big. If the clock starts, it will start at once, and at that moment one would like to have one’s hand to oneself.
* Snatch it out.
* Push it out with a bolt. The bolt goes first.
* Touch nothing. Who knows what it is holding up.

:: clock_leave
= The clock of Cindervale | Climb down
You take your hand away.
That is a decision, too. It does hold, after all, and who are you to judge by a sausage? Perhaps what comes after lunch is worse. Monday, for instance.
You go to the stairs. The noon behind the glass looks at your back. It had been hoping, and that makes you feel awkward, as one does with a dog outside a shop.
On the third step it smells of sausage. Quite fresh.
* Go back and pull it out.
* Climb down and go to the window.

:: clock_bolt
= The clock of Cindervale | Take away your hand
You take out a bolt. Its ribbon is blue; the woman in the ticket office took a long time choosing.
You set it against the crust, and press. The sandwich moves. The bread is fresh, which does not help: it gives. A little more. A little more.
The wheel shudders, seizes the bolt, chews it and spits it out of the window. It flies over the square, waves its ribbon and falls into the dry fountain. Heads up, though it is a bolt.
The sandwich is in your hand. Your hand is where it should be. The bolt went first, as the board says.
* Listen.

:: clock_go
= The clock of Cindervale | Go to the window
Tick.
Everything is silent, and takes aim.
Tock.
The minute hand comes away from its place with the sound of an old plaster being pulled off. One minute past twelve. The noon behind the glass lets its shoulders drop, gathers up its light from the square, all of it, to the last glint, and takes a step to the west. It is a long way to evening, but it has set out.
Below, somebody sneezes. Then somebody says: “Oh, the milk.” Then they all speak at once.
You sit on the floor of the tower and eat the sandwich. Somebody has to. It turns out to be perfectly ordinary sausage, and you have never eaten anything better.
In the yellow house opposite, on the second floor, somebody’s hand opens a window pane, and stops. It is listening to the clock.
* Climb down and cross the square.

:: office
= The lost property office, first floor | Get up to the second floor
An entrance hall. Herringbone parquet. And a queue.
Coats are standing in it. Ninety-six coats, raincoats and furs, by themselves, without people. They stand close together and keep their shape, each with a cloakroom tag on its button. The people must have stepped away.
@Coat No. 96: Who are you after?
You open your mouth to say “after Ninety-seven”. Behind you, in the doorway, somebody is breathing politely. The coats all look that way at once. Then at you. And they make way, as one makes way when it is not out of respect.
@You: After Ninety-seven. He stepped away. That is, he’s standing there, it was me who stepped away.
The coats whisper with their linings. Everything is in order. The sleeves go up, and a passage appears between them.
The coats remember you. Their sleeves go up before you have had time to say hello.
At the end of the passage is a staircase. Beside it are the doors of a lift, padded in leatherette.
* Press the button for the lift.
* Take the stairs.
* Up to window 4. It is two flights now.

:: office_lift
= The lift | The second floor
Ting.
@Halvik: Which floor? Oh, it’s you! Come in, I’ve just come on duty!
His jacket has been ironed. His buttons shine. In the lift are a doormat, violins and two buttons, and the second one says “down”. He strokes it with his sleeve.
@Halvik: They asked me where I’d been. At lunch, I said. Just in time, they said.
You ride up to the second floor. It does not take long, but he manages to ask about your family, about the weather, and whether there is a draught. Nobody has ever taken you up a floor so nicely.
@Halvik: Second floor. Windows one to five. You can’t see number four, but ask twice. That’s how it’s done here.
@ And another thing. I’ll take you back down as well. There’s a button for it now.
* Step out into the corridor.

:: stairs
= The stairs | Get up to the second floor
On the plan the second floor is right above the first. The stairs have not been told.
One flight. Another. A third. On the wall is a poster, “In case of fire do not run upwards”. A fifth. The steps are gradually getting taller. Or you are getting shorter.
On the ninth flight you are pulling yourself up every step with your hands. The banister is high up. It smells of floor polish and wet wool. A woollen hat keeps slipping over your eyes, though you are not wearing a hat.
This has happened before. You have climbed here before, panting and counting. And you promised yourself that if there was nobody by a hundred, you would go back.
Ninety-six. Ninety-seven.
* Count to ninety-eight.
* Sit down on the step and get your breath back.

:: stairs_sit
= The stairs | Get there
You sit down. The step is as wide as a sofa. Words have been cut into it: “I sat here.” The letters are large and straggling.
You lay your palm on them. You had a penknife then, in eighty-six. They took it away from you later, and it is probably here somewhere, too, on a shelf, with a tag.
From below you can hear the coats shifting from one hem to the other. Nobody is hurrying you. It is the calmest place on the whole way: no longer there, and not yet here.
In your pocket the corner of a photograph stirs. Barterov slipped you one of the frames: the staircase, and on it an empty place. You are sitting exactly there.
From somewhere above, through the ceiling, very softly, comes singing. Out of tune. You know that voice.
* Get up. One more step.

:: stairs_top
= The second floor | Find window 4
Ninety-eight.
It is an ordinary step. You are ordinary. The banister comes up to your waist. Behind you is a staircase of two flights, with a rubber plant, and below you have an excellent view of the entrance hall.
Your heart is beating somewhere in your ears. You tell it: “In a moment, in a moment.” Just as one says it to somebody small whom one is pulling along by the hand.
There is a tag on the rubber plant: “Handed in 1979. Owner believes that it withered.”
It has not withered. It has grown to the ceiling, turned, and gone on down the corridor. One has to follow it.
* Into the corridor.

:: corridor
= The corridor on the second floor | Find window 4
The corridor is long, green up to the shoulder and white above. There are little windows in the wall: 1, 2, 3, 5. All of them are closed with plywood. On each of them it says “Lunch”.
Between the third and the fifth is a smooth wall. You run your palm over it. Paint. Warmth.
Along the floor, by the skirting board, runs a thread of blue wool. The same one, from the river. It goes up to the wall between the third and the fifth, and in.
On a bench sits Quillan, dusty, with his camera round his neck. How he got here, do not ask; he is not asking either.
@Quillan: There, I came. I said I would. The window’s here, I took its picture. It’s just shy.
Somewhere below, on the square, a clock strikes. Once. The plywood over window 1 gives a start.
* Hold Pelka’s grille against the wall.
* Knock.

:: corridor_grid
= The corridor on the second floor | Go in
The grille is small, the wall is large. You run the cardboard over the paint like an iron. In the slits it is green, green, green.
A figure.
The 4 was painted long ago, by hand. Below it, in small writing, on one line:
> If you are reading this, then you care about what is written small. Thank you. Push, don’t knock. Z.
You take the grille away. A wall. You hold it up. A window. Now that you have seen it, you can see it without.
While you are at it you lay the cardboard on the receipt, on that line with every other letter. And you read it whole. Twice. Then you put the grille away, and for some time you just stand there.
* Push.

:: corridor_knock
= The corridor on the second floor | Ask twice
You knock. Silence. Somewhere water is dripping, with feeling.
@You: Excuse me, is this window four?
The wall is thinking.
This is where many people leave. You do not know how you know, but you do: they stand, they wait, they shrug. And they leave. Later on their receipts are found on the stairs, folded into little ships. People feel awkward about asking a second time. They think that if anybody wanted to, he would have answered at once.
And perhaps somebody in there just did not believe, at once, that it was for her.
* Knock again.
* Well, if there is nobody there...

:: corridor_leave
= The corridor on the second floor | Leave. Almost
You take five steps towards the stairs. In your pocket the mitten catches on the receipt, comes out, and falls.
You bend down. From the floor the corridor looks different. Taller. And you see what one cannot see from the height of a grown-up: below a window sill that is not there, four small dents have been pressed into the paint. That is how somebody stands on tiptoe, holding on with his fingers.
Your own fingers do not fit well. They have grown.
You pick up the mitten. You look at the stairs. You look at the dents.
* Knock again.

:: corridor_again
= The corridor on the second floor | Go in
Knock. Knock.
@You: Excuse me. It’s me again. Is this window four?
A rustle. A pencil has fallen. Somebody is hurriedly putting her hair straight; for some reason one can hear that.
In the middle of the wall a crack appears, yellow with light. The crack grows wider. The paint comes away like a crust from bread. The figure 4 shows through last; all this time it was on the other side, in mirror writing.
~ Window four. How can I help you?
* Go up to it.
`;
