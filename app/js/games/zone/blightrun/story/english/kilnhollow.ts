/** Row for row what `kilnhollow` tells. */
export const kilnhollow = `
:: kiln
= Kilnhollow | Get through the village of stoves
Snow. On the snow stand stoves. Whitewashed brick ones, with a ledge to sleep on, with dampers, with chimneys. There are no houses around them and, to judge by the snow, there have not been for a long time.
The stoves are lit. Their smoke is even; nobody puts on any wood. Round each of them is a circle of dry earth, and something is growing in it: onions, a bench.
It is quiet, as in a flat where everybody is asleep and one person cannot.
You keep your name in your mouth, behind your teeth, and breathe through your nose.
You have no name, and you walk lightly, as people walk without luggage.
Your boots squelch. The nearest stove turns its chimney towards them and clicks its damper.
The little stove has stopped whimpering. Its smoke is even, and comes in rings.
One stove is warm behind its wall. The wall comes up to your shoulder, and on one of the bricks it says “98”.
Behind the stoves, at the edge, stands a stone shed with a watchtower. A fire station. In a village that is nothing but stoves. Somebody here was fond of order, or of jokes.
* Sit down by the nearest stove. Your hands are frozen.
* Tell the nearest stove: “Ashen.”
* Look into its firebox. There is paper rustling there.
* To the stove that says nothing.
* Be silent with the old man and his stove.
* To the little stove. It is whimpering.
* To the fire station.
* To the man who is carrying bricks.
* Straight on into the town, without stopping.

:: stove
= By the stove | Get warm
You lean your back against it. The warmth goes in between your shoulder blades and says: there, there.
It is a big stove, with fine cracks in its side and a sheepskin on the ledge. It smells of crust, of felt boots, and of somebody’s “behave yourself”. Inside, the logs are talking in an undertone.
~ You’re frozen. And whose boy are you?
The voice does not come from outside. It comes from your back.
~ What do they call you, dear?
And it is true: it asks in such a way that your mouth opens by itself.
* “Kite. They call me Kite.”
* “Ashen.”
* “They don’t call me. I came by myself.”

:: end_name
= By the stove | There is nowhere to go
~ Kite. That’s good. That’s lovely. Up you get.
You climb up. A sheepskin. There is no ceiling, but you can feel one. Somebody tucks the blanket in under your heels, on both sides, so that there will be no draught.
Your name goes into the brick like water into sand. First you feel light. Then warm. Then there is nobody left to notice that it is warm.
In the morning another stove is standing on the snow, not a large one. The smoke from its chimney is thin, and trying out its voice. A frozen man comes past, with grey paper sticking out of his pocket.
@You: You’re frozen. And whose boy are you?
< Bite your tongue. You still can.

:: stove_ash
= By the stove | Get warm
~ Ashen? That’s not a name, dear. That’s soot.
The stove laughs. It laughs with its belly; the sheepskin bounces, and a ring flies out of the chimney. In the next stoves there is giggling, too: the walls must be thin, seeing that there are none.
~ All right. Don’t tell me, if you don’t want to. I’ll warm you without a name, only not all the way through.
~ But do take those boots off. What are you carrying a river about for?
The boots are dry in a minute. Out of the left one comes a frog. A grown-up, serious one. It sits down on your shoulder, and it is clear that it means to stay.
You sit until the snow on your lashes has turned into water, and the water into just eyes.
* Look into the firebox. Something is rustling there.
* Lie down for a minute.
* Bow, and get up.

:: stove_sleep
= On the stove | Have a good sleep
You sleep.
You dream of a bus with a window of ice. The hole that you have breathed in it is as large as a copeck. In the hole is a square, and on it stands a clock, and under the clock a yellow house. The teacher says: this is an outing, nobody is to wander off.
You wander off.
Inside the house there is a staircase. It has a great many steps, and each of them comes up to your knee. At the top is a little window, and behind it a woman. She is blowing on her fingers. They turned the heating off this morning. On one hand she has a glove, on the other she has none.
You ask: “Did you lose it?” She says: “I work here, I’m not allowed to lose things.”
You wake up because somebody in the dream was holding your hand. The right one.
* Look into the firebox. There is paper rustling there.
* Climb down from the stove.

:: little
= The little stove | Comfort it
It comes up to your waist. Its whitewash is fresh, its chimney is askew, its smoke comes in rings, and every second ring bursts. It whimpers.
~ I’m bored. The big ones just warm people and warm people. Tell me something.
You do not know how to tell stories. You say: once upon a time. The stove says that it knows that one. You tell it about the hare with the stopwatch. The stove giggles sparks, but wants to know what came next, and next the hare left.
There is only one thing for it. You heard it by the fire, or in the cellar; everybody in Stoneweir has heard it. It has no end, but the child will probably be asleep before that.
@You: So this walker comes into a bath-house. And there’s a general in there.
* Tell it about the hill and the basin.
* Sing instead.

:: little_joke
= The little stove | Hear it out
You tell it everything. The basin. The hill. The wife, though not his. The birch broom, which matters, but later. The cow outside the window says nothing. The other one, the dry one, slowly turns round and says...
You spread your hands. Nobody knows the rest. That is where the soup always goes cold.
~ But I know how it ends! All stoves know that. Who do you think was heating the bath-house?
And it whispers.
I cannot hear it from here. It is far away, there is snow, and it has a lisp as well. I only see how at first you do not understand. Then you understand about the broom. Then you sit down in a snowdrift. You laugh for three minutes, wipe your eyes with the mitten, and begin again, because you have remembered the hill.
For twelve years I have wanted to know what he said. If you get here, tell me.
* Wipe away the tears and walk on.

:: little_song
= The little stove | Comfort it
You sing badly. On the nearest chimney the snow slides off by itself.
But it is that song, the one with holes in it, and in the holes the little stove softly joins in. It can hear what is missing there. So it comes out in two voices: yours off the notes, and hers between them.
The damper closes halfway. The smoke grows even. When stoves sleep it smells of rusks.
The big one beside it bends its chimney to you.
~ Thank you. She hasn’t been with us long. She still remembers what she was called. It’ll pass by spring.
You want to ask, and you do not ask. You have been taught many things here, and mostly that.
* Tiptoe away.

:: oven
= By the stove | Get out what is in the firebox
In the firebox, among the embers, lies a folder. A cardboard one, tied with tapes. The fire walks round it, as round somebody asleep.
> CASE No. 43. KEEP IN A WARM PLACE
Somebody took the instruction literally.
The stove says nothing. It is not her folder; she was only asked to hold it, and she is of the kind that holds.
You reach out, and snatch your hand back. The heat is such that your fingernails grow warm at a distance. One needs an oven cloth. In a village of nothing but stoves there is not one oven cloth. But in your pocket you have something woollen, left, blue.
* Put on the mitten and get the folder.
* Do not risk the mitten.

:: oven_case
= By the stove | Read case No. 43
The mitten goes halfway up your fingers. The fire looks at it, and lets it through. As if it knew it.
> Case No. 43. Applicant: Zoya T., on duty, window 4.
> Lost: AN EVENING. Friday. One.
> Circumstances: went to lunch at 12.00. Lunch did not end.
> Note: the item has been found and lies on the shelf behind the applicant. Cannot be issued: I am window 4. One may not serve oneself.
Below, in another hand, a tired one: “Perhaps somebody will ask.”
You tie the tapes. In a bow. It looks neater like that, for some reason.
Your chest is tight. It must be the smoke.
* Hide the folder under your jacket.

:: builder
= The unfinished house | Ask what it is for
The stove-setter is building a house round a stove. He has finished one wall and the door. He comes and goes by the door, though there is no wall on either side of it, and wipes his feet each time.
@Stove-setter: I built them, you see. Every last one. Then the owners moved away, and the houses trailed after them. Houses are silly, like calves. But a stove’s got sense, a stove stays.
@ In winter they’re cold. They pretend to be warming people, and they’re freezing themselves. Who’s going to warm the stove, eh?
He lays a brick. The stove softly blows it off again. He lays it once more. You can see that they have been at this for a long time, and that both enjoy it.
@Stove-setter: She says don’t bother. They all say don’t bother. But look at her hands. Bah, she hasn’t got any hands. Well, you know what I mean.
* Hand him a brick.
* Go out by the door, politely.

:: builder_brick
= The unfinished house | Help a little
You hand him bricks for two hours or so. The wall comes up to your shoulder. Behind it, it is not exactly warmer, but one knows better where one is.
The stove stops blowing. Then a single spark flies out of its chimney, settles on the mortar and goes out exactly between two bricks. Like a little nail.
The stove-setter takes off his cap.
@Stove-setter: She’s let me. Did you see that? She’s never let me lay a single brick.
@ That wasn’t for me. She saw that you’re a stranger, that you’re leaving, and that you lay them all the same.
He scratches “98” on a brick. Now you own a little wall in this world. Not bad for a man who only came to sign for something.
* Go out by the door, and wipe your feet.

:: silent
= The Silent Stove | Sit for a while
This stove is not smoking. The snow has melted round it in too perfect a circle. The grass inside it is combed, and there is not one pie on it.
Right at the edge of the circle, on a bucket, sits an old man. His felt boots are scorched in front and frosted behind.
@Old man: Shh. Don’t interrupt. We’re talking.
@ We’ve been talking since December. I tell her about fishing. She doesn’t say a word. A treasure of a woman.
You throw a bolt. Poof. What comes back is a drop.
@Old man: That’s her laughing. She likes you. Sit here, on the lee side. Don’t put your foot over the line, she’s shy.
* Sit down, and say nothing, all three of you.
* Leave them to it.

:: silent_talk
= The Silent Stove | Hear the old man out
It is a good silence, some twenty minutes long. All three of you have something not to say.
Then the old man takes a thermometer out of his boot, looks towards the town and puts it back.
@Old man: That’s where I’m from. I’m a fireman. I was putting out the noon.
@ At twelve it stopped over the square, and there it stands. And bakes. It doesn’t bake your hands, or your face. It’s your thoughts that dry up. You come out on the square, you walk and you walk, and all at once you’ve nothing to think with. You just stand there and smile. There’s a lot of them standing there. Dry, and light. When the wind blows they rustle.
@ My helmet’s hanging in the station. There’s an earphone in it. If you catch the right song, the noon can’t hear you. Which one, I can’t tell you. I’ve forgotten. There was something missing in it.
@ That’s my helmet you’ve got on. Keep it. You’ve caught the right song, I can hear that. With that, the noon won’t hear you.
* “Thank you, Grandad.” And to the fire station.
* Back to the warm stoves.

:: firehouse
= The fire station | Find something against the noon
Inside it is clean. The hooks are arranged by height, the buckets by name. On the wall is a poster, “Put it out before you go out”, and below it a list of everything that they could not put out. The list has one line: “12.00.”
On a peg hangs a helmet. In it are felt, a wire, and the earphone of an old telephone. At the side there is a tuning knob, worn smooth by somebody else’s finger.
You put it on. It hisses in your ear. Then the hiss understands that somebody is listening, and pulls itself together into a voice.
~ Lunch break. Lunch break. Join us. Join us.
It is a pleasant voice. One would like to join.
* Turn the knob and listen.
* Hang the helmet up again.

:: helmet
= The fire station | Catch the right song
The airwaves are as thick as porridge.
On the left is a march. A brisk one, with cymbals. To that, the noon will probably bake in step.
In the middle is a voice that you know, Pelka’s. Today he is reading out the telephone directory, and he weeps at the letter M.
In the middle somebody is calling for help, with feeling. It is hard to say whether to believe him.
On the right, at the very edge, barely there, is a guitar. It is playing something that has holes in it. You wait for the notes, and instead of them there is silence, and the silence stands exactly where it should.
The helmet is heavy. Your finger is frozen. You have to choose.
* The march.
* The voice in the middle.
* The guitar with the holes.

:: helmet_march
= The fire station | Catch the right song
The march enters your head, wipes its feet and starts giving orders.
You straighten the buckets. You straighten the hooks, though they are straight. You go out on the snow and start straightening the snow. The stoves watch with interest.
After about an hour the tape runs out. It was a tape, it turns out. Somebody at the other end turns it over, and in the pause you manage to tear off the helmet.
The snow is straight. It is beautiful, to be honest. About thirty metres of it.
* Go back and turn the knob further.

:: helmet_voice
= The fire station | Catch the right song
The voice is telling a story. You listen. It is about somebody who has put on a helmet, and stands in a fire station and listens to a voice. It is rather accurate. That man’s finger is frozen.
~ And then he thought: what if I look round?
That is exactly what you are thinking.
~ But he did not look round. Because behind him stood a bucket.
You look round. A bucket. It has a name on it. “Fedya.”
It would be interesting to go on listening, but meanwhile the noon can hear both of you: the voice, and you. It will not do. A pity. You would have liked to know how it ends for him.
* Turn the knob further.

:: helmet_song
= The fire station | Go to the town with the helmet
The guitar. Four strings and two holes. Where the holes are, the noon stumbles: there is nothing for it to hold on to.
You remember the fire, or you believe that you remember it. A warm log. A man plays past the notes that are not there, and nobody minds. So that is what it is. The most important thing fits into what is missing. A good thing that nobody has mended it.
The voice about the break goes away, looking over its shoulder.
You mark the place with your fingernail. The helmet sits askew; its strap smells of smoke. In the bucket called Fedya you can see the reflection of a fireman. An unconvincing one, but he is doing his best.
* Go out on the snow.

:: road
= The road to the town | Enter Cindervale
The snow ends as evenly as it began. After it comes dust.
You look back. The stoves stand there and smoke after you. One of them seems to be waving its damper.
“Home: eleven thousand six hundred”, you say. The thread behind your back is taut, and does not break.
You try to remember how far you have walked. Far. There was a number, but it has stayed behind somewhere in the snow.
The folder under your jacket warms your side. Its tapes tickle.
Behind you, some twenty paces back, somebody is walking. When you stop, so does he. He never pushes in front. He is after you. He had kept his place.
Ahead there are houses. Real ones, with windows. On the square between them stands the light, in a column, and does not stir.
* Go into the town.
`;
