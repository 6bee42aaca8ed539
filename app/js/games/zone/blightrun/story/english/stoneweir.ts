/** Row for row what `stoneweir` tells; when, and where it leads, stands there. */
export const stoneweir = `
:: gate
= The wicket | Find the village of Stoneweir, and in it Barterov, a trader
The wicket gate stands in a field by itself. It has no fence. The fence must have been handed in earlier.
You came by bus. The bus turned round without opening its second door. The driver took no money. “You’ll pay on the way back,” he said.
Inventory on entry. Human being, one item. Condition: worn. On him: bolts with ribbons, eighteen. Bread. Receipt No. 98. Mitten, left, child’s, blue; why it is in his pocket he does not recall. Was unable to throw it away.
The wicket is open. That does not mean you are expected. It means nobody shut it.
* Read the receipt again.
* Go in by the wicket, as one should.
* Walk round it. There is no fence anyway.

:: gate_receipt
= The wicket | Find the village of Stoneweir, and in it Barterov, a trader
The receipt came on a Wednesday, in an envelope without a stamp. The paper is grey and feels like bread. You have read it some forty times. The forty-first changes nothing, but it keeps your hands busy.
> LOST PROPERTY OFFICE, TOWN OF CINDERVALE
> Receipt No. 98
> Your item has been found. Appear in person. Window 4.
> Opening hours: 9 to 18. Lunch.
There is one more line below, in small print. It has every other letter; the rest seem to have gone out. You have held it up to a lamp, to a mirror and to a neighbour. The neighbour said it was Bulgarian.
You have not lost anything. You checked. The keys are there, the passport is there, there never was an umbrella. But three nights running you woke up and felt about under the pillow.
All right. Go there, sign, come back. That is what you told them at work. At work they said: “Who is this?”
* Go in by the wicket.
* Give the wicket a wide berth.

:: gate_around
= Beside the wicket | Find the village of Stoneweir, and in it Barterov, a trader
You are clever. You go round.
The grass is knee-high. The crickets chirp, then stop, then begin again, but from where they left off. You count a hundred paces sideways, twenty forward and a hundred back. The wicket ought to be behind you.
The wicket is in front of you. It has a sign on it now. The paint is wet.
> ENTRANCE HERE
You try the other side. Honestly, in a wide arc, almost as far as the wood. You come back sweating. There are two signs.
> LOOK, IT’S RIGHT HERE
Beside the wicket there is a stool. It was not there before. Somebody has decided that you are tired. This is either kindness or a hint, and you do not know the local customs yet.
* Apologise and go in.
* Sit on the stool for a while.

:: gate_stool
= Beside the wicket | Find the village of Stoneweir, and in it Barterov, a trader
You sit. You sit well. The wind smells of smoke, of wet dog and, for some reason, of office glue.
A town stands on the horizon. That is, a tower with a clock stands there; the town around it must have lain down. The clock says twelve. You look at your own. Half past eight in the morning. One of you is lying, and the tower has the more honest face.
After some time you notice words cut with a knife under the seat: “No. 97 was here. Waited for it to make sense. It did not. Went in.”
The hand is angry, but the letters are even. You can tell that the man was used to signing things.
You get up. The stool creaks with relief.
* Go in by the wicket.

:: gate_in
= Behind the wicket | Cross the meadow
Behind the wicket everything is the same, only quieter. As if somebody large were holding his breath so as not to frighten it away.
The path leads across a meadow towards smoke. Under the smoke there are roofs. Ten minutes’ walk. In the middle of the meadow the air is trembling, though it is not hot. The grass there is clean and combed. Around it lie things that were crossing the meadow on their own: a bucket, a swallow, a bicycle without its back wheel.
It hums. The neighbours’ refrigerator used to hum like that. Then the neighbours moved away, and it went on humming for another year.
On a post by the path some thoughtful person has nailed a board.
> THE BOLT GOES FIRST. A BOLT HAS NO MOTHER.
* Take out a bolt and throw it.
* Walk quickly. It is only two steps.
* Sit down and watch how others do it.

:: meadow_wait
= The meadow | Cross the meadow
Others are in no hurry. Then a hare comes.
The hare sits down at the edge of the clean grass, scratches behind its ear and waits. A beetle arrives. The beetle crosses an invisible line. A crack, a blue thread, no beetle. The hare puts up its ears like a man who has started a stopwatch, and on the count of three it runs across the meadow in a straight line.
On the far side it looks back. It has the eyes of a teacher.
You have understood the rule. You have understood even more: here everybody has somebody who goes first, and it is better to decide beforehand who yours is.
There are eighteen bolts in your pocket. The woman at the station ticket office tied the ribbons. You had not asked. “I tie them for everybody,” she said.
* Throw a bolt.

:: meadow_bolt
= The meadow | Cross the meadow on the count of three
The bolt flies beautifully. Its ribbon waves.
! CRACK.
The air turns blue, then white, then offended. The bolt comes back to your feet. It is warm, and it asks you not to do that again.
Now you have three seconds. That is how long it is busy with itself.
One.
* Run now.
* Count to four. To be on the safe side.

:: end_four
= The meadow | There is no goal any more
Four.
The board said nothing about four. There was no room. Somebody had to nail it up, too, and he seems to have been in a hurry.
The light comes from everywhere at once, like relatives. You have time to think that you left the iron on at home. Then you remember that you have no iron. Then there is nothing left to think with.
At the station the woman in the ticket office ties the next ribbon. Receipt No. 98 comes down in the grass, printed side up. Towards evening the hare will come by and tick it off.

:: village_road
= The road to the smoke | Enter the village
You run. The meadow stays behind and looks the other way.
After that it is an ordinary road, with water in the ruts and sky in the water. One of the ruts has yesterday’s sky: it is raining in there.
By the roadside sits a man with boots on his hands. The boots are drying.
@Man: To the window?
@ Everybody’s going to the window. Don’t you be afraid, you just walk. The time to be afraid is when they let you in without a queue.
He looks at your face. Your face is black with soot: the meadow has managed to say goodbye after all.
@Man: Ashen, aren’t you. That’s what we’ll put down, then.
You want to say what your name is. You open your mouth. Your mouth is empty. There was a name this morning, on the bus, you clearly remember that there was one. A short one. Or a long one.
@Man: Don’t look for it. Those who look lose their surname as well.
* Walk into the village as Ashen.

:: village
= Stoneweir | Talk to Barterov
Stoneweir consists of eleven houses and one smell. The smell is soup. The houses hold on to it.
On the roof of the shop sits a cat, and will not let the sun up there. By the well the frogs are arguing, and from their tone both are right. Somewhere a guitar is playing. It has four strings, but they all know each other.
On a post hangs the bus timetable. There is one bus in it, and beside it the word “was”.
People look at you and nod. Nobody asks why you have come. In every breast pocket there is a corner of grey paper.
* To Barterov, in the shop.
* Follow the smell of soup.
* To the man whose jacket does not close.
* Follow the guitar.

:: kesha
= The square by the well | Swap nothing without thinking
Kesha One-and-a-Half swaps anything for anything. On a newspaper before him lie a door handle, half an accordion, somebody else’s pass and a good day, wrapped in paper.
@Kesha: Ninety-eight! Want to swap? I see bread. Bread for a handle.
@You: What do I need a handle for?
@Kesha: What do you need a door for, if you haven’t got a handle?
You feel that you are losing, though the game has not begun. A minute later you have no bread, but you do have a handle, a nail, and the right to one place in the queue for half an accordion.
Then Kesha notices the blue wool in your pocket and stops smiling.
@Kesha: Oh. That I’d take. For the lot. Jacket included.
@ It’s waiting, you see. Things like that are the dearest. Nobody sells them, but there’s no harm in asking?
* “No harm in asking.” Button up the pocket.
* Swap the handle back for the bread.

:: kesha_back
= The square by the well | Talk to Barterov
@Kesha: Quite right. I was testing you.
@ There was one before you who swapped. His own, one of a pair, for a torch. It’s a good torch, it shines. Only he walks about with it, looking for something.
Kesha gives the bread back. In the meantime it has grown warmer and, somehow, wiser. He leaves you the handle, too, because he is upset, and an upset man is generous.
You try the handle on the air. You turn it. The air does not open, but you can hear somebody, a long way off, say: “Come in.”
You hang the handle on a fence. One need not open everything on the first day.
* To Barterov, in the shop.
* Follow the smell of soup.

:: raya
= Aunt Raya’s kitchen | Eat. Then Barterov
The kitchen stands under the open sky. It had a roof, but somebody borrowed it. Aunt Raya is up to her elbows in steam, and has the look with which one tests potatoes.
@Aunt Raya: Thin. Sit down. The first bowl’s free, the second’s for friends, there’s no such thing as a third.
The soup is hot. It holds everything that was growing nearby, and one or two things that were only passing. You eat. It goes quiet inside you, for the first time since that Wednesday.
@Aunt Raya: Your mouth’s open and you’re not eating. You want to ask something?
@ Don’t. There was one who asked why the sun over that tower of ours never moves. A fine man he was. Now he understands everything, and he can’t taste his soup.
She fills your bowl without looking. Then she does look: at the pocket with the blue wool sticking out of it.
@Aunt Raya: Don’t you lose the other one.
You say that the other one is exactly what you lost. She says nothing, and spends a long time wiping a clean table.
* Thank her and go to Barterov.
* Sit down by the fire, now that you are full.

:: fire
= The fire | Barterov. But first the end of the joke
Round the fire sit four men, and there is one free log. The log is warm, as if somebody had just got up from it.
Murashkin is playing a song that lacks two strings. You do not know it, but you find yourself waiting for the places where it is silent. That is where the important part is. You make a note of it, without knowing what for.
Sanya the Second is telling a joke.
@Sanya the Second: So this walker comes into a bath-house. And there’s a general in there.
@ And the general says to him: “Who are you?” But the walker’s all wet, he can’t very well answer.
@Copeck: He had a basin.
@Sanya the Second: The basin comes in later! Don’t put me off. The door opens and in comes another one. He’s a walker, too. But dry.
Everybody is silent. You can feel that it is about to be funny. You could reach out and touch it.
* Get up and leave at the best part.
* Hear him out. A minute, no more.

:: fire_more
= The fire | Hear him out
@Sanya the Second: Now, it’s important that the bath-house is on a hill. Remember the hill.
You remember the hill.
The general’s wife arrives. That is, not his wife, but a general’s. She has a birch broom. The broom matters, too, but later. Outside the bath-house window there is a cow. Burdock throws some herbs on the fire, and for a minute the fire grows attentive.
You look at the sky. A little while ago it was morning. Now there are stars, and one of them blinks more often than the others, like somebody who has to be going.
There is a bowl on your knees. You do not remember being given it. The soup in it went cold, then somebody warmed it up, then it went cold again.
@Sanya the Second: And then the other one, the dry one, slowly turns round and says...
He stops. His eyes go looking for a spoon.
The log beneath you is warm. It is almost yours by now.
* Get up. Now. Without the end.
* Well, what does he say?

:: end_fire
= The fire | Hear him out
@Sanya the Second: ...who stirred the soup? Without me? There, now I’ve lost it. From the beginning.
And he begins from the beginning. To be honest, you are glad. You had missed a detail about the basin.
Autumn passes. Another one passes, a smaller one. You acquire a place of your own, a spoon of your own on even days, and an opinion about the hill. Now and then new people come through the village, with grey paper in their breast pockets. You move up on the log.
@You: Sit down. We’re just starting.
In a big town with a tower it is still twelve o’clock. Somebody is waiting there. But this is not for ever, after all. It is only till the end of the joke.

:: barterov
= Barterov’s shop | Find out the way to window 4
The shop sells everything that has been found, and a few things that nobody has lost yet. Barterov sits under a sign that says “No discounts. Sympathy available”. His coat is expensive. Its buttons are cheap.
@Barterov: Ninety-eight? Let’s see it. Genuine.
@ Only yesterday Ninety-nine was here. It’s a lively queue, ours. Sometimes too lively.
He holds the receipt between two fingers, by its edges, like an X-ray of somebody else’s lungs.
@Barterov: Window four. Second floor. Beyond that don’t touch anything; beyond that I haven’t been.
On the counter stands a door. A small one, off a shop, with a mark on its frame where something once hung from a hook. Barterov notices you looking, and covers the mark with his hand.
* What did I lose?
* How do I get there?

:: barterov_thing
= Barterov’s shop | Find out the way to window 4
@Barterov: If you remembered, they wouldn’t have sent for you.
@ One man got an umbrella back, another a Tuesday. It was a warm Tuesday, twenty-two degrees. He gave it to his mother.
@ A third one got his voice back. Now he keeps silent in it. Quite another thing, he says, when it’s your own.
He moves the jars of nails about. Nails are a rouble each. Yesterday they were fifty copecks, but yesterday you had not come.
@Barterov: Speaking as a trader: losing a thing is cheap. Remembering that you had it, that’s expensive. You’ve made a saving.
You ask what he has lost himself.
@Barterov: That is not on our price list.
And he looks at the door. Not the one you came in by. The one on the counter.
* All right. How do I get to the window?

:: barterov_way
= Barterov’s shop | Get Quillan’s film from the bus depot
@Barterov: Quillan knows the way. My courier. He took all of it, thirty-six exposures.
@ And then he was taken. Tariff’s people, at the depot. They’re holding him for debt: he owes them for being caught.
@ I’d pay. But I’m always a little poorer than I need to be.
He puts a tin on the counter. The label says “Tourist’s Breakfast”. There is no tourist on the label. There is pearl barley, and a seagull.
@Barterov: For the road. It’s a present. I’ll put it down as a present, so there’s no arguing later.
@ Sleeper’s team is waiting by the gates. Storm it if you like. Talk if you like. There’s also a roof, but then everybody has a roof.
* Go to the depot.

:: siren
= The edge of Stoneweir | Take cover
You do not get as far as the edge of the village. The cat comes down from the roof. After it comes the roof: they take it off, roll it up and carry it to the cellar. They do it calmly, as one takes in washing before the rain.
On its post a loudspeaker clears its throat.
! THIS IS POST NUMBER FOUR. BLOWOUT IN FORTY MINUTES. CORRECTION. IN FOUR. THE NOUGHT HAS FALLEN OFF.
In the north the sky is reddening. First like an apple. Then like a man who has said nothing all this time, and is now about to.
@Aunt Raya: Pretty, isn’t it? It’s even prettier from the cellar. Got your bowl?
* Into the cellar, with everybody.
* Watch for another minute. One does not see this every day.

:: siren_look
= The edge of Stoneweir | Take cover
You watch. The red comes across the sky in a wave, and before it run little clouds with their tails between their legs.
There are things in the red. They fly high, in silence, in a flock: a coat, a violin, a sledge. The sledge has a string. The string is stretched out in front, as if somebody were pulling it. They are all flying one way, to the tower. Home, perhaps.
Your pocket grows warm. The mitten rises, stands up on its fingers and strains after them.
You press it down with your palm. It is small, but stubborn. And then somebody’s hand takes you by the collar.
@Sleeper: Careful. There are steps.
And you are put down in the cellar, mitten and all, like a jar.
* Get your breath back.

:: cellar
= The cellar | Wait until it is over
In the cellar are the whole village, four dogs and the potatoes. It is dark. The hatch overhead heaves and bucks; two men hold it down, and take turns in alphabetical order.
There is one spoon. But it is the spoon of honour. It goes round, everybody takes one mouthful and hands it on, and nobody takes two, though it is dark and nobody would know.
Under his breath Sanya the Second is telling a joke. A bath-house on a hill, a general in it, a walker with a basin, after him another walker, a dry one, then somebody’s wife with a birch broom, and outside the window a cow. At the best part he is handed the spoon.
Murashkin plays. The guitar has four strings, the song is for six. Where the two missing ones should be, the sky is humming, and all at once it is a whole song. For the only time.
He takes fright and loses his place.
@Murashkin: No, that won’t do. Like that it’s about everything at once. It has to have holes in it. So that nobody can get in through them.
Nobody asks what that means. Beside you in the dark an old hand finds yours, and holds it until the very end. Whose it was you never learned.
* Wait for silence, and go up.

:: cellar_after
= Stoneweir, afterwards | Get Quillan’s film from the bus depot
Up above everything has been washed. The air smells like a room in which somebody has just been crying, and opened a window.
They put the roof back. The cat inspects it. One house is missing now, but there is another, almost the same, with curtains. There is a light behind the curtains, and everybody agrees to call there tomorrow. Better the day after.
On the road lies a spoon. An ordinary one, aluminium. Sanya the Second claps his hand to his pocket.
@Sanya the Second: The spoon of honour! Where is it? It was here a moment ago!
Everybody looks. The spoon has been carried off. It is the first time that you see somebody in Stoneweir truly upset.
@Aunt Raya: It’ll turn up. Everything turns up here. That’s the trouble with the place.
* To the depot.

:: depot
= The bus depot | Get into the garage, to Quillan
The depot is fenced in with buses. They stand close together, facing inwards, as at a meeting. Over the gates there is a sheet of plywood.
> ENTRANCE 50 ROUBLES. EXIT NEGOTIABLE. LOOKING AT THIS SIGN 2 ROUBLES.
In the ditch lies Sleeper’s team. Sleeper himself lies in two ditches: he does not fit into one.
@Sleeper: Say so, and we’ll go in. Say nothing, and we’ll go in all the same. But I’d sooner we didn’t.
@Copeck: Rounds, one. Two. No, one, I’ve counted that one already.
@Sanya the Second: I only came out for salt.
Behind the buses somebody is loudly counting change. On the left a ladder leans against the garage wall. It is new, and has a price tag.
* “We’re going in.”
* Knock, and talk to Tariff.
* Climb onto the roof.

:: depot_storm
= The depot yard | Fight your way into the garage
Sleeper stands up. That alone makes an impression.
@Sleeper: Carefully... charge!
The team runs. Copeck fires his round. The round hits the washstand, the washstand rings, and Tariff’s people take it for the dinner bell. Four of them leave. The fifth hides behind a barrel and shouts from there that the barrel is charged separately.
Sanya the Second bursts into the kitchen and comes out with salt.
The battle lasts some three minutes. Losses on both sides: a washstand, some dignity, a cap. The cap was returned later.
In the middle of the yard one small bandit is left, with a large ledger. His hands are up, and there is a pencil in one of them.
@Bandit: What do I put? “Assault” or “group visit”? It’s cheaper for groups.
* “Put assault.” And into the garage.
* “Group.” And into the garage.

:: depot_talk
= Tariff’s office | Come to terms about Quillan
@Tariff: Good day. That was free of charge. From here on it’s by the list.
He sits behind a cash register with a second cash register fixed to it. The first one counts the money, the second one counts the first.
You ask what Quillan is paying for.
@Tariff: Capture, rope, chair, fear, mental distress caused to the rope. I have all the slips.
@ But between ourselves he’s ruining us. He eats, he sings, and he takes everybody’s picture. Yesterday he took me asleep. I look kind in it. Where can I show myself with a thing like that about?
You are both silent. The second register rings up one rouble for the silence.
@Tariff: Take him. Only take a certificate as well, saying there was a terrible battle. And another, saying I owe you a favour. I don’t like to owe. It’s like a draught.
The certificate is on headed paper and bears the stamp of the depot. The stamp was carved from a heel. You put it away with the receipt.
* Take the certificate and go into the garage.

:: depot_roof
= The roof of the depot | Get down into the garage
The ladder holds. The price tag flutters in the wind: “Ladder, second-hand, never used downwards”.
The roof is wide and flat and full of puddles. In the puddles you see the sky, then a chimney, then whoever is standing behind you. There is nobody behind you. You stop looking into puddles.
But one can see a long way from here. The river. The bridge, and on it a small angry figure. Beyond the river rusty hills, beyond the hills a dark, combed field. Beyond the field smoke without houses. And the tower, on which it is twelve.
All at once you understand something important about roofs: nobody guards them, because every watchman is thinking about the door. The observation will come in useful.
The hatch is open. From inside comes singing, out of tune and with pleasure.
* Climb down through the hatch.

:: garage
= The garage | Quillan has the film
Quillan is tied to a chair. The chair is tied to the floor. The floor, to judge by its label, is on the books as well.
@Quillan: No lights, I’m on a long exposure. Did Barterov send you?
@Quillan: I heard the battle. By the sound of it the washstand won.
@Quillan: Tariff’s letting me go? For nothing? Take his picture while he’s like that.
@Quillan: By the roof? Everybody comes by the door, and he comes by the roof. An artist.
He nods at a camera in the corner. The camera is empty. The flash beside it is heavier than it ought to be.
@Quillan: The film’s in there, instead of the batteries. The whole way’s on it, right up to the window. If you like, take the flash and run. The door’s open for now. Untying me takes long, those are sailors’ knots, and it’s a long way to the sea.
Footsteps in the yard. Somebody is coming to check on the chair.
* Untie Quillan. Knot by knot.
* Take the flash and leave alone.

:: quillan_free
= The road to the village | Take the film to Barterov
There are eleven knots. At the ninth the guard comes in. He looks at the two of you. He looks at the chair.
@Guard: You’re not taking the chair?
You are not. He signs for it and goes away reassured.
You walk back together. For two the road is shorter, though Quillan stops at every puddle. His camera is empty; he just presses the button. The hand has to remember, he says.
@Quillan: Don’t look at the last frame on an empty stomach. It’s me, in the window. From the inside. And I never got that far, they caught me before.
He is silent right up to the edge of the village.
@Quillan: Listen. I’ve worked out why I take pictures. So that one can see that somebody was looking. You untied me, and you could have looked away. I’ll come. I don’t know where to, but I’ll come.
* To Barterov, with the film.

:: quillan_left
= The road to the village | Take the film to Barterov
You take the flash. Quillan nods, as people nod from the window of a train.
@Quillan: Quite right. I’d have done the same. Close the door, there’s a draught.
You close the door. Softly, so that it will not slam. For some reason it matters that it should not slam.
The road to the village is the same, only longer. The flash drags your pocket down. You move it to the other one, but that is where the mitten is, and your hand feels awkward. You move it back.
Behind you, at the depot, the singing has begun again. Without pleasure this time.
Let us simply record it: one film. The courier remained with the chair. No marks are given here. Here things are only put down.
* To Barterov, with the film.

:: film
= Barterov’s shop | Decide how to cross the river
Barterov develops the film in a soup tureen. In the red light everybody looks ashamed of something.
The frames come up one by one. The bridge. The rusty hills. A railway carriage with a blue roof. A field ruled like an exercise book. Stoves in the snow, without houses. A square at noon, and not one shadow on it. A staircase. A window.
In the window is a face. It is blurred.
@Quillan: I told you. Me.
@Barterov: That’s Quillan. Only he’s looking out from there. I don’t much like how he’s looking. Did you see him there? No? Well, if it’s no, it’s no.
@Barterov: Beyond the river is the Dump. Marrik’s there, he has the stamp. Without the stamp they won’t let you onto the field. With the stamp they will, but that’s a pleasure of its own.
He glances at Quillan, alive and holding a sandwich. Then at the safe. You can see two men wrestling inside the trader, and both of them are haggling.
* “And where’s your own receipt?”
* To the river.

:: barterov_41
= Barterov’s shop | Decide how to cross the river
The safe opens with the key of a sardine tin. It is empty, and in it lies a sheet of grey paper. Number forty-one.
@Barterov: Nine years it’s been lying there. I know what it is, you see. A little bell. From the door of my father’s shop. Ting, and Father would say: “Coming, coming.” He said it every time. Even when it was the cat.
@ Then it was my shop. Full of people. And the door says nothing. They come in and they come in, like water.
@ Why I’ve never gone. You know what’s worse than losing a thing? Getting it back. It’ll ring, and there’ll be nobody to say “coming, coming”.
For once Quillan does not take a picture.
@Barterov: You have it. In case they ask if there’s anything else you need. If they don’t ask, never mind. You brought me Quillan back and took no percentage. I haven’t been sleeping well since.
He writes an authorisation on the receipt. A trader’s hand, and the letters of a boy of eight.
* Take receipt No. 41.
* “Go yourself. It’s yours.”

:: barterov_self
= Barterov’s shop | Decide how to cross the river
@Barterov: Myself...
He walks round the counter. Puts on his hat. Gets as far as the doorstep, sets one foot on it, and stands as people stand on the edge of a high diving board.
Beyond the doorstep are the village, the soup, the cat. Nothing special. Barterov looks at it for a minute. There is still a tag on his hat; he has never worn it.
@Barterov: I’ve got some nails here that haven’t been entered.
He comes back. Takes off the hat. Hangs it up with the tag straight.
@Barterov: Tomorrow. Or, look, take the paper after all? You’re going that way. And I’ll oil the door. So that it’s ready.
* Take it. Let him oil the door.
* Leave it with him. Tomorrow might come.

:: river
= The bridge over the river | Get to the other side
The river is wide and busy with affairs of its own. There is one bridge. On the bridge is Lieutenant Borkalin.
On this bank stands his sentry box. On the other bank stands his sentry box, too. He walks from one to the other, and each time he checks his own papers.
@Borkalin: Halt! This is a toll bridge! Or a secret one. I knew this morning.
@ I’m counting to fourteen! I can’t go any further!
Downstream there is a weir, with a row of stones across it. The stones are wet, and something between them is quietly humming.
On a little bench by the bridge sits Grandmother. She is knitting. The ball lies on the other bank; the wool runs across the river.
* Treat the lieutenant to a Tourist’s Breakfast.
* Run across while he is counting.
* Over the stones by the weir.
* Go up to Grandmother.
* Do as Grandmother says. Go home.

:: granny
= The bench by the bridge | Get to the other side. Or not
@Grandmother: Don’t go there.
And that is all. The needles click. In eleven years she has never once been wrong; the whole river knows it. Those who listened to her are alive. Those who did not are somewhere, too, but they send no postcards.
You sit down beside her. It is a small bench, for children.
@You: And if my thing is there?
@Grandmother: It is.
@You: And if somebody’s waiting for me there?
The needles stop. They say it was only the second time. The first was when they got the helicopter down from the fir tree.
@Grandmother: Somebody is. That’s why not. Once you get there, you’ll have to decide something.
She is knitting a mitten. A large one, for a grown-up hand. Blue. One.
* Listen to Grandmother. Go home.
* “Thank you, Grandmother. I’ll be going.”

:: end_granny
= The wicket, from the other side | Home
You listened. That is rare, and for a second the river flows more quietly.
The bus is standing by the wicket with its doors open. Both of them.
@Driver: Oh. And I thought I was joking.
You pay for both ways. At home everything is in its place: the kettle, the chair, the silence. At work they remember you by Thursday. You live long, and nothing bad ever happens to you. This was taken down in her own words, and she is never wrong.
Only in winter, when you put your hand in your pocket, there is a mitten there. One. The left. And for a second, every time, your hand waits for somebody to take the other.
< Go back to the bridge. Grandmother will sigh.

:: bridge_porridge
= The bridge over the river | Wait until the lieutenant has eaten
Borkalin looks at the tin. The tin looks at him, by means of its seagull.
@Borkalin: Pearl barley?
@ Three years they’ve been sending me the order about barley. They never send the barley. I ate the order in the second year.
He eats right in the middle of the bridge, exactly in the middle, so as to offend nobody. He cries a little. It’s the wind, he says. There is no wind.
Then he wipes the spoon, does up his top button, and grows taller.
@Borkalin: Pass. The password’s “fish”. Any answer will do, as long as it’s polite.
@ And another thing. When you come back I’ll remember you. On this bank my memory’s poor, but on that one it’s good. I’ll meet you from over there.
He gives you a salute. You can see that it is his last one, but he gives it.
* Cross the bridge.

:: bridge_run
= The bridge over the river | Make it before fourteen
You run.
@Borkalin: One! Two! Four! No! Three!
The planks jump. In the cracks there is water, and in the water a fish on duty.
@Borkalin: Seven! Eight! Citizen, you are running on a state secret!
Half the bridge. The sentry box goes by. In the sentry box a kettle whistles, and for a second the lieutenant is distracted. He is only human.
@Borkalin: Eleven! Twelve!
Five paces to the bank. Behind you a rifle bolt clicks. The lieutenant’s voice grows unhappy: he does not like what comes after thirteen.
* Do not look back. Jump.
* Look back, and explain that after fourteen comes fifteen.

:: bridge_jump
= The other bank | Get your breath back
You fly. The bank flies towards you; it is nervous, too.
@Borkalin: Fourteen!
A shot in the air. The air is unharmed, only one leaf on the oak turns out to have a hole in it, and is proud of that now.
You lie with your face in the grass. The grass smells of grass. You are alive. Your knee is grazed, as in childhood, and hurts in the same way: honestly, and in one place.
@Borkalin: Did you make it?
@ You did... Phew. Listen, thank you! Last year there was one who didn’t, and I couldn’t count till spring!
He waves. You wave, too. People shoot strangely in these parts. With relief.
* Get up and go on.

:: end_fourteen
= The bridge over the river | There is no goal any more
You look back. It really does seem to you that this will help.
@You: Fifteen! After fourteen comes fifteen! It’s quite simple!
The lieutenant lowers his rifle. His face lights up. His lips move. Fifteen. Well, well.
On its way down the butt of the rifle knocks against a plank.
It all happens very quietly. Borkalin will write in his report that the number was to blame. The report will come back with a note across it: “There is no such number.” From that day on they count to fifteen on the bridge, and many people make it.
So that, if you think about it, you have been of use. Only there is nobody left to think about it.

:: stones
= The weir | Cross over the stones
There are nine stones. The first is flat, the second is round, the third is pretending to be a stone.
You throw a bolt. The bolt says “plop”. You throw one further. There it is the water that speaks, and it says “zzz”.
So it hums between the fifth and the sixth. You are standing on the fourth, on one leg, like a heron. A real heron stands nearby and watches with professional interest.
The river is warm. That is unpleasant. At this time of year rivers are not warm, unless somebody has been holding them in his hands.
* Jump from the fourth to the seventh.
* Wade in further upstream.

:: stones_jump
= The weir | Cross over the stones
You jump. In the air you remember that your school report for long jump said “attended”.
The seventh stone catches you by the sole. It holds on. Then it lets go, but as if reluctantly. The heron shifts from one foot to the other. Around here that is applause.
Your boots are full. The water in them stays warm, squelches, and will not pour out, however often you turn them over. You did turn them over. A tadpole came out, looked at you with reproach, and went back in.
Very well. Your boots are wet from the inside now. They say that it happens. They say that only a stove can dry boots like that, and not every stove.
* Get out onto the bank.

:: stones_wade
= The weir | Wade across the river
Upstream the water comes up to your waist. Then to your chest. Then to your waist again, though the bottom has not risen.
Things come floating down the river. A stool. A music book. The number 17, off a door. They are floating upstream, calmly, like people who know the address.
The book is open. You see a child’s handwriting: “I will never again”. Never again what, has floated past.
On the other bank you sit down and pour the river out of your boots. The river does not end. You have to stop halfway: you are not the only one who needs it.
So you will walk on as you are, with the rest of it.
* Go on, squelching.

:: bank
= The other bank | Get to the Dump, find Marrik
On the other bank everything begins again, only rusty.
You look back. The village is out of sight by now; you can see its smoke. The smoke shapes itself into a letter, thinks better of it and is just smoke. Grandmother on her bench does not raise her head. The wool from her ball runs past your feet towards the hills. You step over it carefully.
Out of the second sentry box comes Borkalin, and greets you like somebody new. Then he remembers the barley, and hugs you.
On the bridge Borkalin is practising. You can hear him: “Thirteen. Fourteen. And then what?”
Your boots speak at every step. The left one complains, the right one agrees.
There is one road. Every hundred metres a chair stands by the side of it. Apparently there used to be a queue here.
* Along the road, past the chairs.
`;
