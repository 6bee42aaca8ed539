/** Row for row what `dump` tells. */
export const dump = `
:: dump
= The Dump | Find Marrik and his stamp
The Dump is not dirty. That is the first surprise. The things lie in rows, each in its place, and each of them is watching the road.
Everything lies here that nobody has asked for yet. Umbrellas by themselves. Left boots by themselves; the right ones, it seems, are on another Dump. A mountain of spectacles. You walk past, and the spectacles turn with a glint, like a field of sunflowers.
Three helicopters under tarpaulins. The fourth has no tarpaulin, and there is a light in its cockpit. You do not go and check. You are growing up.
Among the hills you can see a railway carriage with a blue roof. Over it stands an aerial made of forks. Further left, beyond the bog, music is playing softly, of the kind that one hears only in very good lifts.
* To the blue carriage.
* Look round by the fork in the road.

:: crossing
= The fork on the Dump | Marrik’s stamp. The rest on the way
The fork is marked by a grand piano. On its lid are arrows in chalk.
> MARRIK: straight on. PELKA: follow the noise. POST OFFICE: that way, but do not turn your back. MEADOW: yesterday.
The Lom brothers are digging close by, with one excavator. The elder wants to go deeper, the younger wider. The pit is becoming a work of art.
The Lom brothers are still digging, with one excavator. Only now it is the younger who wants to go deeper.
The Lom brothers are filling in their pit. With four hands and a song.
There is no more music from the bog. The frogs have to manage on their own now.
From Pelka’s aerial comes his voice. Today he is giving the weather for those who have already gone out.
The fourth helicopter stands on the grass. Above it the chicks circle in their earphones, and ask for permission to land.
Grandmother’s blue wool lies across the road and vanishes over the hill. You lift it, pass beneath, and lay it down again.
* To Marrik, in the blue carriage.
* To the voice from the aerial.
* To the music, across the bog.
* To the meadow that is “yesterday”.
* Ask the Lom brothers what they are digging for.
* Have a look at that fourth helicopter after all.

:: lom
= The Lom brothers’ pit | Do not fall in
@Lom the Elder: Down! Everything worth having is deep down!
@Lom the Younger: Sideways! Everything worth having is at the neighbours’!
There is one excavator and there are two levers. Each of them holds on to his own. The machine stands in the middle and trembles, like a dog that has been called from both sides.
They have been digging since eighty-seven. What they lost, it turns out, is the key of the excavator. That is why it cannot be switched off. That is why they dig.
@Lom the Elder: You tell him! You’re a stranger here, your head is fresh!
The bucket sways above you. In the bucket, among the clay, something small is shining, on a ring. You see it. The brothers are looking at each other, and so they do not.
* Point at the bucket.
* “Dig diagonally.”

:: lom_key
= The Lom brothers’ pit | Back to the fork
The key. The elder takes it, the younger takes the elder by the sleeve. They turn it together.
The excavator falls silent.
It is so quiet that one can hear the clay trickling. The brothers stand and look down into the pit, which is deep and wide. And very beautiful, if one does not have to climb into it.
@Lom the Younger: And now what?
@Lom the Elder: I don’t know. Home?
@Lom the Younger: And where’s home?
The elder says nothing. Then, carefully, with two fingers, he puts the key on the edge of the pit. He gives it a little push. The key falls, tinkling, a very long way.
@Lom the Elder: We’ve lost it!
@Lom the Younger: You butterfingers! Down, we have to go down!
@Lom the Elder: Oh no, now it’s sideways!
The engine starts. They are happy. You leave before anybody offers you a shovel.
* To the piano.

:: lom_diagonal
= The Lom brothers’ pit | Back to the fork
The brothers fall silent. The thought reaches them both at the same time; they are brothers, after all.
@Lom the Elder: But that’s down...
@Lom the Younger: ...and sideways.
They look at you in horror. Twelve years. For twelve years they need not have shouted.
The bucket comes down at a slant. The very first lump of earth uncovers a step. Below it is another. Neat ones, of concrete, with a handrail, and they lead down, under the bog, under the field, somewhere towards the town. On the wall there is a sign: “Subway. Closed for lunch.”
@Lom the Younger: Bury it?
@Lom the Elder: Bury it.
Some things are better to look for than to find. They fill in the subway together, with four hands, humming.
* To the piano.

:: helicopter
= The fourth helicopter | Do not linger
But you promised yourself that you would not. You promised it an hour ago, on the way in. You had been doing quite well.
There should be three helicopters. This is the fourth. Nobody lost it and nobody handed it in. A bulb is burning in its cockpit, and under the bulb sits a pilot in his helmet. His hands are on the controls. The rotor does not move; there is a nest on one of the blades, and in the nest are chicks with little headphones.
The window slides down.
@Pilot: Control? Flight four. Requesting permission to land. I’ve fuel for one minute.
@ I’ve had fuel for one minute for eleven years now. I’m being careful with it.
He looks straight ahead, into the mist. The ground is some forty centimetres below. He does not look down; he has instruments.
* “Flight four, you are clear to land.”
* Walk away softly. You might wake him.

:: helicopter_down
= The fourth helicopter | Back to the fork
The pilot closes his eyes. He moves the lever by a hair.
The helicopter comes down forty centimetres. Softly, as a cat lies down. The bulb goes out.
@Pilot: I’m down.
@ I’m down! Do you hear? I’m down!
He takes off his helmet. Under the helmet is a boy’s fringe, and it is grey. He tries the grass with one boot, and it takes him a while to risk the other. And the chicks, since that is how things are, climb out on the blade and ask, one after the other, for permission to take off.
@Pilot: Clear for take-off. Clear for take-off. Mind how you go up there. Clear for...
You leave them to it. Tonight the Dump will be darker by one bulb, and nobody will understand why he sleeps better.
* To the piano.

:: marrik
= The carriage with the blue roof | Get the stamp
The carriage is not going anywhere, but inside it sways a little. There are shelves on the walls and cards on the shelves. Marrik sits in the attendant’s compartment. Round his neck, under the shirt, is a string, and on the string something round.
@Marrik: Register of things lost, forgotten, and departed of their own free will. Number?
@You: Ninety-eight.
He turns the pages. His finger is black with other people’s names.
@Marrik: Here we are. Item received, weight slight, warm to the touch. The next page has been torn out.
@Marrik: Ninety-eight. The page is just as torn out as it was.
@ You shall have your stamp. But my register’s not complete, the Postman went off with one volume. His bag is in the old post office. No volume, no page. No page, nothing to put a stamp on.
@ And finish what you have to do on the Dump first. One doesn’t go back with a stamp, it smudges.
Among your papers he sees the depot’s stamp, the one made from a heel, and stops breathing.
* Show him Tariff’s certificate: “owes a favour”.
* Go to the post office for the bag.
* Look round first.
* “You don’t need an assistant, do you?”
* Sit down to volume two after all.

:: marrik_debt
= The carriage with the blue roof | Get the stamp
@Marrik: Tariff? Owes? A favour?
@ He’s owed me a carriage wheel since eighty-nine. For seven years I’ve been writing to him. For seven years he’s been sending me a bill for reading it.
He puts the certificate under glass, next to a photograph of some station. He straightens it. He admires it.
@Marrik: For a thing like that I’ll stamp you without a page. It’s... You see, if that man can owe something, then perhaps the train will come, too.
The stamp emerges from under the shirt. It is round, and still warm from him. Marrik breathes on it for a long time, as one breathes on a window in winter.
So talking does pay sometimes. Not at once, and not at the same counter.
* Hold out the receipt.

:: marrik_offer
= The carriage with the blue roof | Get the stamp
Marrik raises his head. Slowly, like a level-crossing barrier that everybody had forgotten.
@Marrik: An assistant.
@ Let’s see your handwriting.
You write “ninety-eight” on the back of a card. He looks, and takes off his glasses.
@Marrik: A “g” with a tail. They used to praise me at school for a “g” like that.
@ It’s simple work. A thing comes in. You look at it until you’ve understood who isn’t crying for it. You write that down. My tea has mint in it. The other bunk’s free, the window has the sunset. We get a sunset every day here, there aren’t many places left that do.
The kettle is already humming. You did not notice when he put it on.
* Sit down to volume two.
* “Thank you. I have to get to window four.”

:: end_register
= The carriage with the blue roof | Volume two
The first thing that comes in is a glove. You look at it for two days. Then you write: “Woman, forty, was late, did not go back, thinks it was on the tram.” Marrik reads it, and without a word puts an extra lump of sugar beside your glass.
There is a great deal of work. People lose things faster than you can write. But everything is in its place. By winter you know the things by sight; by spring they know you.
One day there is a line in the list: “No. 98. Weight slight, warm. Owner notified.” You run your finger along it. Strange that he never came. A decent man, no doubt, only busy.
You tick it off. Your “g” is even better than Marrik’s now.
< Put down the pen before the ink is dry.

:: post
= The old post office | Get the Postman’s bag
The post office is locked, but it lacks a wall. Inside it smells of sealing wax and patience.
The Postman is standing in the corner with his face to the pigeonholes. A cap, a raincoat, a bag over his shoulder. He does not move. Not at all. Only things stand like that, and people who are waiting very hard.
You blink.
The Postman is standing in the middle of the room.
I see. He walks while nobody is looking. There is a track on the floor, from the corner to the door, worn a hand’s breadth deep. For twelve years a man has been going to work, and nobody has ever seen him get there.
There is a letter in his hand. He is holding it out. Or he was, while you were looking elsewhere.
* Do not blink, and walk up to him.
* Turn your back. Let him get there in peace.
* Leave. Sideways, sideways.

:: post_eyes
= The old post office | Get the Postman’s bag
You walk and look. Your eyes water. One step. Another. You blink in turns, first the left one, then the right. If anybody could see you. No, better not.
Close up, the Postman has an ordinary, tired face. There is the mark of a pillow on his cheek. On his chest is a badge, “For Delivery”.
The strap of the bag has grown into the raincoat. You take it off carefully, as one takes a rucksack off somebody who has fallen asleep on the train. The bag is heavy. The Postman’s fingers open, one after the other, while you are looking at them. But he does not move when anybody is looking.
So he did it himself. So he must have wanted it very much.
* Take the bag and step back.

:: post_back
= The old post office | Get the Postman’s bag
You turn your back. It is the hardest thing that you have done this week, and it has been a week of surprises.
Footsteps. Soft ones, in worn-down shoes. A step. A step. Breath, right beside your ear. A smell of rain and newspaper.
A letter is put into your hand. The fingers are cold. They wait. Without looking round you feel in your pocket, find a pencil and sign in the air. Somebody holds a list under the pencil.
And then, behind your back, somebody breathes out. For a long time; for about twelve years.
Something falls on the floor. It is the bag.
* Turn round.

:: post_free
= The old post office | Take the bag to Marrik
The Postman is sitting on the front steps. Without the bag he turns out to be quite short. He looks at the sky and moves his shoulder: he is getting used to it.
@Postman: Clouds.
@ I always wondered what that white stuff was, up there. I thought it was stamps.
You sit down beside him, because it would be impolite to leave at once. The clouds are coming from the south, without an address. He sees each of them off.
In the bag there is registered mail from eighty-six. Return receipt requested, all of it. Nobody has returned anything. And a volume of the register, wrapped in oilcloth. And water at the bottom, and a tadpole: those are delivered here, too.
@Postman: I’d like to send somebody a postcard. I’ve never sent one. I’ve only carried them.
You give him a blank card. He thinks about the address for a long time, and is happy.
* Take the volume to Marrik.

:: marrik_bag
= The carriage with the blue roof | Get the stamp
Marrik puts the volume on its shelf. The shelf sighs along its whole length, like a bridge that has got a pillar back.
@Marrik: Ninety-eight. Here’s your page. Shall I read it?
@ Mind you, some hear it and go home. Some hear it and set off at a run. One ate it.
In the margin there is the print of somebody’s palm, in ink. It is a small palm. You put your finger to it. The print is warmer than the paper.
Outside, the Lom brothers are shouting to each other that they have found the bottom. Then, that the bottom has a doorbell.
* Read it out.
* No need. Give me the stamp.

:: marrik_page
= The carriage with the blue roof | Get the stamp
Marrik reads in the voice in which stations are announced.
> No. 98. Received on 14 November 1986, at 12.00 noon.
> Handed in voluntarily.
> Promised to come back.
> Signature.
The signature is yours. Only the letters are large and straggling, and after the last one there is a blot, and the blot has been turned into a little ship.
You have never been to Cindervale. That is certain. In eighty-six you were... You remember a winter. You remember that you were all being taken somewhere, and that the window of the bus was covered in ice, and you breathed a hole in it, to look out. What was in the hole you do not remember.
@Marrik: Well? Are you going, or are you eating it?
* Give me the stamp.

:: stamp
= The carriage with the blue roof | Go to the northern gates
The stamp comes down. It sounds as if somebody had closed a door somewhere, carefully, so as not to wake anybody.
On the receipt there is a blue circle. In the circle is a plough, and under the plough the words “GO ON THEN, NOW THAT YOU’RE HERE”.
@Marrik: With that they’ll let you onto the field. The gates are in the north. There’s a queue there. One man, but it’s a queue.
@ And bring the card back afterwards. Not the receipt, they’ll keep that. Bring yourself back. Drop in, let me see you, I’ll tick you off. In twelve years I’ve nothing but dashes in the column “returned”. It doesn’t look nice.
You promise. And only on the steps of the carriage does it occur to you that this is the second time today that you have heard about promises.
You promise. And only on the steps of the carriage does it occur to you that what you have promised is the way back.
* To the northern gates.

:: pelka
= Pelka’s radio shack | Find out who is screaming
The shack is built of refrigerators. Pelka sits in the middle one and calls for help. With feeling, and with pauses. At the words “anybody, for the love of God” he takes a sip of tea.
@Pelka: Oh! A live listener! Hang on, let me finish.
@ ...Come in! There are five of us! There are six wolves! There’s one too many!
There are no wolves. There are two dogs, listening with their heads on their paws. They are enjoying it.
@Pelka: Nobody listens to real trouble, it’s dull. And I’ve got ratings. Only my fuse has blown, so now I reach three paces. Would you hold the wires? I can’t do it myself, I’m on the air.
The wires are bare. One of them is red, and so is the other.
* Hold them.
* Back to the piano.

:: pelka_air
= Pelka’s radio shack | Decide what the Dump will hear
You hold them. Your hair stands on end and seems to be listening. Something clicks inside, and Pelka’s voice goes out over the whole Dump, across the river, to the fire, and further.
He puts his hand over the microphone.
@Pelka: The first real broadcast in three years. My hands are shaking. Listen, what do I say? I can do news. Nice news. I can do the truth, but I haven’t much of it, about a minute and a half.
The aerial of forks is ringing softly. People do seem to be listening. A great many of them, and they have been for a long time.
* “Tell the truth.”
* “Do the news. The nice kind.”

:: pelka_truth
= Pelka’s radio shack | Walk on
Pelka is silent. Then he speaks in his ordinary voice, and it is quite a boy’s voice.
@Pelka: This is the Dump. Nothing happened today. My name is Pelka. I’m lonely. The weather is fine.
Silence. A hiss. Then, through the hiss, somebody breaks in from far away, from the other bank.
~ Pelka, this is Post number four. Same here. Do you want some soup?
He sits and looks at the loudspeaker. The dogs exchange glances: at this point there used to be wolves.
@Pelka: Here. Take it. I used to read code with this, till I found out that it was just small print.
It is a piece of cardboard with slits in it. A grille. You lay it over a text, and all that you see is what they were hiding from you.
* Take the grille.

:: pelka_news
= Pelka’s radio shack | Walk on
@Pelka: Attention! The Dump now has a seaside!
@ The water is pleasantly warm! Front row seats on presentation of a receipt! Please do not feed the waves!
For a minute it is quiet. Then people begin to come down from the hills. They are carrying towels. One of them is wearing flippers, both left. They sit down in rows on the rusty bank and look into the distance.
And you could swear that you hear the surf.
@Pelka: See that? Every time I’m afraid they won’t come. And then I’m afraid because they have.
@ Here, you’ve earned it. A reading grille. I thought it was for code, but it’s for small print. You lay it on the paper, and you see what they meant.
A bit of cardboard with slits in it, chewed at the edges. You put it in your breast pocket, where it is dry.
* Leave, to the sound of the sea.

:: lift
= The bog | Find out where the music comes from
In the middle of the bog lies a square of asphalt, two paces by two. Level, dry, with a doormat. Above it music is playing. Violins. Music like that says: do not worry, you need not decide anything.
Beside the square there is a plate.
> THE KIND LIFT. 400 KG. UP.
There is no “down” button. You look for it. There really is no “down” button; there is a place for it, a neat one, with two little holes.
From above, from very far away, somebody shouts.
~ Hey! Down there! Which floor?
* Step on the mat and ride up to him.
* Shout: “Ground floor!”
* Leave. The music is not playing for you.

:: end_lift
= The fourteenth floor | Down
It rises smoothly. Your ears do not pop. The bog turns into a puddle, then a stain, then somebody’s wet letter.
Ting.
The fourteenth floor. There is no floor; there is a doormat and a view. Opposite, on a mat just like yours, sits a man in a lift attendant’s uniform, and looks at you with pity.
@Halvik: There you are, then. If you’d called it from below, it would have come. It’s kind, you know. It’s just that nobody ever called it.
You are both silent. The violins play. It grows dark, and small lights come on below. One of them, the furthest, does not change. There it is still noon.
For food you have some bread and a tadpole. It is resolved not to touch the tadpole. He is a resident now, too.
For food you have some bread. It is resolved to eat it on even days, as soon as it is clear what day it is.

:: lift_call
= The bog | Get the lift down
~ Ground floor? Are you sure? I’ve been on my way for twelve years!
His name is Halvik. He is the lift attendant from Cindervale. He went out at lunchtime to see why there was music.
~ I can’t come down! There’s no button here! I’ve asked already! It just plays louder, very politely!
You look at the empty place with its two holes. You take out a bolt. The bolt goes into a hole as if it were home. Into the other goes another.
Nothing happens. Of course not. The lift was never broken. It is simply kind: it carries whoever asks. And from below nobody has asked it yet, not once.
* Press the bolt and say “please”.
* Pull at the mat.

:: lift_rug
= The bog | Get the lift down
You pull at the mat. The violins hit a wrong note and stop.
It is a terrible silence. Relatives are silent like that.
The asphalt beneath the mat turns out to be soft. It begins to draw the mat back in, slowly and with dignity, and your sleeve with it. You let go. The sleeve is returned. The button it keeps.
~ Be a bit more polite to it down there! (This comes from above.) It gets upset! Last time we hung here for a week without any music!
* Smooth out the mat, press the bolt and say “please”.

:: lift_halvik
= The bog | Back to the road
Ting.
It comes down solemnly, like a curtain. On the mat stands a small man in a uniform jacket. The jacket has faded to the colour of the sky. He takes a step onto the grass. The grass holds. He takes another one, and laughs.
@Halvik: It’s hard! I’d quite forgotten which way up it goes.
@ Are you from Cindervale? Are you going there? Well, so am I. I’m on duty! I only went out for lunch, I’ll never hear the end of it!
You tell him that twelve years have passed.
@Halvik: And is lunch over?
You look at the tower. Twelve o’clock.
@Halvik: There you are. I’ll make it, then.
And he runs off across the bog, from hummock to hummock, like a boy who has been let out at last. The lift sends something after him from its repertoire for farewells.
* Back, to the piano.

:: yesterday
= Yesterday’s Meadow | Read the note
A meadow like any other. Daisies. At its edge a stick has been put in the ground, and on the stick is a note. The ink is not dry yet.
> DON’T GO.
The handwriting is yours. You always begin a “g” from the wrong side; your teacher fought it for three years and gave up.
Beside it sits a watchman, with a thick pile of such notes on his knees. Each is in a different hand.
@Watchman: Everybody writes to himself. And not one of them listens to himself. I sit here so as to see it once.
He looks at you without hope. On his knees are a flask and a clean handkerchief, got ready long ago.
* Listen to yourself. It says so.
* Cross the meadow. The writing may be forged.

:: yesterday_obey
= Yesterday’s Meadow | Back to your affairs
You fold the note and put it in your pocket.
@You: All right. I won’t.
The watchman does not understand. Then he does. His face becomes that of a man whom somebody has rung up to say that everything has been found.
@Watchman: In a moment. In a moment, I just... It’s the pollen.
So the handkerchief comes in useful after all. He pours you tea from the flask, into the lid, and drinks his own out of his hand. It is yesterday’s tea. In a good sense: yesterday it was hotter, and one can taste that.
@Watchman: You know why people don’t listen to themselves? They think, if that’s me, then I still think the same. But the other one’s already been.
You sit there until evening. The daisies close, and one of them says “see you yesterday”.
* To the piano.

:: yesterday_in
= Yesterday’s Meadow | Get out on the other side
The daisies are up to your waist. Then up to your chest. Then you understand that it is not they who have grown.
Your sleeves are long. Your boots are enormous, and squelch. In your pocket is a mitten, and it is just the right size. You put it on. The other hand is freezing, as it froze then.
Ahead of you somebody is leading a group of children, in pairs, hand in hand. Snow. Why is there snow? You are the last one; there was nobody left to pair you with.
~ Whoever falls behind, hold on to the mitten!
You want to catch up. You run. The snow crunches, the backs move away, ahead is a large yellow building, and in it, on the second floor, one window is lit, though it is day.
* Run to the window.

:: yesterday_out
= Yesterday’s Meadow | Leave a note
The meadow ends. Your sleeves fit again. The mitten sits on your fingertips, a funny little thing, and you are standing at the same edge from which you started. The sun is two fingers lower than it was. Or rather higher. Yesterday.
The watchman is not there. The stick is. There is no note on it.
You think about what to tell yourself. About the snow, about being in pairs, about the light in the window. The paper is small. The pencil is blunt. Down the road a man with soot on his face is already coming, looking about him.
You write quickly, and begin the “g” from the wrong side. You put the stick in the ground. And you sit down among the daisies, so as not to be in his way while he does not listen.
* Wait until yesterday is over, and go back to the piano.

:: ostrag
= The northern gates | Get through to the field
The gates of the Dump are high, and made of iron. In front of them is a queue. Marrik did not lie: it is one man.
He stands as straight as a nail. A cap on the back of his head, a rifle on his back, a receipt in a plastic cover. Number 97. The stamp on it has faded so much that it has almost left.
@Ostrag: I’m first.
@You: But the gates are open.
@Ostrag: I can see that. I’m getting ready.
The grass round his boots grows taller than anywhere else. The boots stand in it as in a vase. He has been getting ready for a long time.
@Ostrag: Don’t you push in front of me. I’ve seen plenty of your sort go past in nine years... None, in fact. I’m standing here, aren’t I.
Right behind the gates begins black, fresh ploughland. Between it and Ostrag’s boots are about two hands’ breadths.
* Stand behind him and wait.
* “I’m after you. I’ll just step away; tell them I was here.”
* Push him. It is only two hands’ breadths.

:: ostrag_wait
= The northern gates | Stand
You stand. He stands. A bird goes by, on foot.
@Ostrag: You haven’t seen a cap back there? A grey one. That’s what my receipt’s for. A cap. I took it off at the station when I was seeing my mother off. I was waving. And I let go.
@ I would go. But what if they say: take it? Then what? I’ll put it on, and there’s nobody to wave to.
He says this to the gates. If you look closely, his rifle has a paper flower stuck in it. To keep out the draught.
You feel the grass beginning, ticklishly, to grow around your own boots.
* “Let me look what it’s like in there, and I’ll tell you.”
* Push him. It is enough if one of you stands here.

:: ostrag_rule
= The northern gates | Get through to the field
Ostrag turns round. It looks as if his neck had not done that for a long time.
@Ostrag: Step away? Where to?
@You: Over there. And I’ll be back. You will tell them that I’m after you, won’t you?
He thinks. Something large and old is moving in his face, something like a wardrobe. He knows the rule. Whoever has taken his place and stepped away is still in the queue. That is the law; places worse than this have rested on it.
@Ostrag: I’ll tell them. If they ask. Nobody will ask, but I’ll tell them.
@ It’s a grey cap. One of the flaps is sewn on with black thread. If you see it... Don’t say anything to it. Just look whether it’s getting wet.
He takes half a step to one side. In nine years it is his longest journey.
* Walk past him through the gates.

:: ostrag_push
= The northern gates | Get through to the field
You push. Not hard. There is no need to push hard.
He takes the step that he has not taken for nine years. His boot comes down on the ploughland. There is no fear on his face, only a kind of awkwardness, as if he had been called to the blackboard.
@Ostrag: But I’m not yet...
The field closes. Quietly, like an exercise book.
On the furrow lies a paper flower. Then somebody straightens the furrow from within, and the flower is gone, too.
The queue has moved up. You are first. The gates are open, as they were before. Your hands are clean; you check. You check again.
Let us put it down without adjectives: No. 97 has left. No. 98 is next.
* Go through the gates.

:: north
= The northern gates | Go out to the field
Behind the gates is a guard hut. In it is Ustav. That is a name. It means Regulations, and he looks like them.
@Ustav: Vowkeep of the Sign. We guard the field from those who come, and those who come from the field. Stamp?
He studies the blue circle through a magnifying glass, then the magnifying glass through another one.
@Ustav: One moment. The depot, the battle, the washstand? Was that you? They teach it at our academy. Go through, for you there’s no form.
He looks past your shoulder, to where somebody stood for nine years. The grass there is tall, and empty in the middle. He says nothing. He puts a dash in his book, and does not raise his eyes for a long time.
@Ostrag: (From the gates.) He’s after me! In case anybody asks!
@Ustav: You may look back. Better not come back at once. Don’t ask who does the ploughing, in the book it says “it does”.
* Go out to the field.
`;
