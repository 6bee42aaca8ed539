/** Row for row what `ploughmark` tells. */
export const ploughmark = `
:: field
= Ploughmark | Cross the field
The field begins at once and does not end. Black, level, ruled in lines. It smells of bread that nobody has sown yet.
It is ploughed every night. Nobody has seen the plough. In the morning the furrows are fresh, and in each of them lies a little of what was not there yesterday: a button, a key, a teaspoon.
In the nearest furrow stands a paper flower. There is no wind. The flower turns as you pass.
Today’s furrows are soft; a footprint does not last long in them, as if somebody came after it with an eraser. But between them runs one of yesterday’s, which has dried a little. One can walk along it, if one does not hurry and does not complain.
Far off, in the middle of the field, is a boundary strip: a bush, a cabin and two small lights.
* Walk along yesterday’s furrow.
* Walk straight across. It is a level field, after all.
* Wait for night, and see who does the ploughing.
* Ask the scarecrow.

:: scarecrow
= Ploughmark | Cross the field
The scarecrow stands at the edge with his arms out. He wears a good suit. On the lapel is a badge, “Field Duty”. On his shoulders sit crows, by seniority.
@You: Good afternoon. Could you tell me how one gets across?
The scarecrow says nothing. One of the crows bends to his sackcloth ear, listens, and turns to you.
@Crow: He says not to go straight. He did.
@ He used to be an engineer. He went straight across, he was in a great hurry. He isn’t in a hurry any more, and his blood pressure is normal.
The scarecrow’s sleeve slowly turns and points at the dry furrow. There is a cufflink on the sleeve; the other one is lost. You find yourself looking at the ground: you never know.
@Crow: Don’t look for it. He says, let there be something missing. Or why would one stand here?
* Thank them both, and walk along yesterday’s furrow.
* Straight across all the same.

:: field_straight
= Ploughmark | Cross the field
Straight across is shorter. Everybody thinks so, and that is why the field is full of spoons.
At first the soil holds you by the ankles, then by the knees, then it begins to ask questions. They are simple questions. Where are you going? What for? Does your mother know?
You answer aloud, so as not to be silent. At the third answer you notice that you are in it up to the waist, and that there is a neat hole in front of you, just your size. On either side are two more, filled in.
You lie down flat and swim back, dog fashion. The field does not hold you. It does not hold anybody; it only plants them.
You leave your hat behind. It will probably come up in spring.
* Climb out onto yesterday’s furrow.
* Lie down at the edge, and get your breath back until night.

:: field_night
= Ploughmark, at night | Look. Or do not look
Night does not come here whole. Above the tower in the distance a noon is left over, small and round, like a hole in a blanket.
You are lying at the edge of the field. At first you hear the earth. It sighs and turns over on its other side. Then a sound: quiet, even, of iron. It comes towards you from the far end.
The plough.
It smells of work. The furrow is laid beside your head; the clods are warm. The sound stops. It is standing right above you, and waiting. Where somebody’s hands ought to be, it seems to have an empty place.
You may look. Nobody has forbidden it.
* Raise your head and look.
* Close your eyes and say “no, thank you”.

:: end_furrow
= Ploughmark, at night | Have it ploughed by morning
Nobody. The plough is standing by itself. The handles are polished by palms, and the hollows in them are just right for yours.
You take hold of it, only to try. It moves off by itself, gently, like a bicycle that your father is holding by the saddle. Your father seems to have let go. You are riding.
By dawn everything has been ploughed. The spoons have been laid out, and the buttons: somebody will find them and remember. Your back aches. You have not been so calm for a long time.
In the morning Ustav opens his book. “Who did the ploughing?” He thinks, looks at your footprints, which the dew is already smoothing out, and writes in a beautiful hand: “It does.”
< Remember that you did not look. Close your eyes.

:: field_morning
= Ploughmark | Cross the field
The iron sighs. The sound moves away, even and patient. It is not offended; it will ask the next one.
In the morning the furrow beside you is straight, except for a small loop in one place. Round your head. It has ploughed round you, as one does with a stone, or a nest.
In the loop lies a spoon. The words “Spoon of Honour” are engraved on its handle. Somewhere beyond the river people are eating soup by turns now, and looking for it.
You put the spoon in your pocket. You will give it back. Look at that: you already have debts for the way home.
* Along yesterday’s furrow, to the boundary strip.

:: furrow
= Yesterday’s furrow | Get to the boundary strip
One has to walk footprint for footprint. Whose footprints they are nobody knows, but they are your size.
The field loves wet boots. It pulls at them like a child at a coat-tail. You take twice as long, and on the way you learn a good deal from your left boot about the right one.
The field takes no interest in dry boots. It sniffs, and turns away.
Halfway along a man comes towards you. In the furrow, too. Carefully, too. You both stop. There is no room to pass.
He has your walk. He nods, takes a newspaper from inside his jacket, spreads it on the ground, sits down and pulls in his legs. You step over him. When you look back he is already far away, and is carrying something small and blue under his arm.
You decide not to think about that for now. There is no room for it in your head; the hill is in there, and the bath-house, and the basin.
* Step out onto the boundary strip.

:: boundary
= The boundary strip | Rest, and go on to Kilnhollow
The strip is some three metres wide. Grass, a bush, a workmen’s cabin without wheels, and another one, white, with a red cross. The cross is drawn in lipstick.
On the bush hangs the Measurer’s rod. He himself has gone to measure the sunset again.
In the white cabin a lamp is lit. The doctor is sorting her cards, and softly praising somebody.
The workmen’s cabin is locked. There is a new sign on its door: “Accounts. Everything has been accounted for.”
The ploughland breathes on either side. Here on the grass it cannot hear you, and for the first time today you speak in your full voice. You say “well”. You have not thought of anything else yet.
Further north there is snow. It lies along a clear line, like a tablecloth. Above the snow chimneys are smoking, and beneath the chimneys there are no houses.
* To the man who is measuring the grass.
* Take that lesson from the Measurer after all.
* Look into the workmen’s cabin.
* To the white cabin.
* Go back to the doctor, for your card.
* Post something in the letterbox. It is the only one here.
* Write to No. 99 after all.
* Onto the snow, to the stoves.

:: letterbox
= The boundary strip | Write to whoever comes after you
The letterbox is nailed to the bush. The bush puts up with it. A plate says when it will be emptied: “When the next one comes.”
Inside is one letter. Your number is on the envelope. The hand is angry and even, the letters are like nails.
> To No. 98. Keep to yesterday’s furrow. Don’t chat with the warm ones. If they don’t answer at the window, ask again. I’d go myself, but I’m first in the queue, I can’t step away. 97.
So he has been sending this with everybody who went to the field for potatoes. Every year. In case you were here already.
You read it again. And once more. You fold it very small, and still it does not fit into your pocket.
Beside it hang a pencil on a string, and a blank postcard. On the postcard is a view of Cindervale, with a fountain.
* Write to No. 99, about the bolt and the spoon.
* Close the letterbox.

:: letter
= The boundary strip | Write to whoever comes after you
You write “Hello”, and get stuck. The easiest thing to write would be “don’t go”. But you have seen that already, and the handwriting was yours.
You write “Hello”, and get stuck. The easiest thing to write would be “don’t go”. But you would not have listened to that. You are here, after all.
> To No. 99. The bolt first, then you. On three. If they hand you the spoon, take one mouthful and pass it on. Don’t listen to the end of the joke. If you’ve lost one of a pair, don’t throw away the other.
There is room for one more line. You think for a long time, and write: “It’s not frightening here. You are expected.”
Then you look at the word “expected”, and do not understand where you got it from.
The postcard falls to the bottom of the letterbox. Somewhere far away, on the steps of a house that lacks a wall, a man in a cap raises his head from the clouds. He listens. And smiles: he will not have to carry it.
The postcard falls to the bottom of the letterbox. It sounds as if somebody had ticked something off.
* Back to the strip.

:: guide
= The boundary strip | Talk to the Measurer
A small old man walks along the bush with a wooden rod that looks like a large letter A. He takes a step, writes, comes back, takes the step again. The figure is a new one every time. It does not make him angry.
@Measurer: Yesterday it was forty from the bush to the cabin. Today it’s thirty-eight. They’re moving closer. In their place I’d do the same.
@ You’re going to the window? Everybody’s going to the window, and everybody counts the steps on the way there. I’ve known four hundred of them. They counted beautifully, out loud.
He folds the rod. It makes a dry, final click.
@Measurer: And what one ought to count is the way back. Take a step, and say how far it is to home now. One more. It’s not pleasant, but you won’t lose count.
* Learn to count back.
* “I’ll remember without that.”

:: guide_count
= The boundary strip | Count the steps back
You walk along the bush until it is dark. He in front, you behind. A step. “Home: seven thousand and one.” A step. “Seven thousand and two.”
At first it makes you sick. Then, somewhere about seven thousand and forty, it turns out that you know all the time where home is. As if somebody had sewn a thread to your back, and it did not get in the way.
@Measurer: There. Now you could do it with your eyes shut. The road will reel you in by itself.
@ Now, what you owe me for the lesson. When you’re there, in Cindervale, look where the square ends. I never finished it in eighty-six. I ran off to lunch.
He shows you his notebook. The last line says: “Square: 43 paces to the shadow, after that”, and there the pencil slipped.
* Remember it: forty-three to the shadow.

:: guide_no
= The boundary strip | Walk on
@Measurer: You’ll remember. Of course.
He does not argue. He makes a note in his book, and you have time to read it upside down: “401st.”
Then he sees you to the edge of the grass. He need not have. He stands there with his letter A over his shoulder.
@Measurer: If you lose your way, stand still. They’re easier to measure when they’re standing.
The wind from the field moves the grass, and every blade is of a different length. That seems to please him most of all. So much work.
* Stay, and learn it after all.
* Walk about on the strip.

:: hut
= The workmen’s cabin | Look round
Inside are a table, a bench, and a quilted jacket on a nail. The jacket still has the shape of somebody’s shoulders. On the table lies a work sheet. It is long; it reaches down to the floor and back.
> PLOUGHMARK. NIGHT SHIFT.
> Ploughed: Semyonov. Ploughed: Dusya. Ploughed: Uncle Vitya.
> Ploughed: Man with a briefcase. Ploughed: Gave no name, but did his best.
There are hundreds of names. Against each stands the time of beginning. The time of ending is not filled in anywhere.
The last line is empty. “Ploughed:” and a space. Beside it is a pen on a string. The pen is warm, and by itself it turns its nib towards you, like a weathercock.
The last line is empty. The pen on its string has turned to the wall. It is embarrassed.
* Sign. They are asking you to.
* Take the sheet. Somebody needs these names.
* Touch nothing.

:: hut_sign
= The workmen’s cabin | Remember that you are only passing through
You take the pen. Your hand knows what to do, and your head does not object. The nib touches the paper.
And does not write.
You shake it. You breathe on it. You draw circles in the margin, as everybody does in such cases. The pen dried up at the very moment when it was needed. It belongs here, but it is a pen all the same.
Outside the window iron clinks, disappointed. Somebody large was waiting in the dark on the other side of the wall, and now goes out to the field alone.
Sometimes a man is saved by his wits. Sometimes by courage. And sometimes by stationery.
* Take the sheet, and do not argue with fate.
* Put down the pen and go out.

:: hut_take
= The workmen’s cabin | Walk on with the sheet
You roll up the sheet. It takes a long time, and the names rustle as they settle down.
The jacket on the nail lets its shoulders drop. You could swear to it. On the wall beneath it there turn out to be instructions, yellow ones, in a frame.
> The bearer of the work sheet is a WORKER.
> To a worker all service doors, lofts, towers and hearts are open.
> The last word has been crossed out. Then it has been written in again.
So now you are a worker. You can feel your walk changing. You begin to want to look at something and say: “Who on earth did this?”
* Go out onto the strip.

:: doctor
= The white cabin | Let the doctor see you
@Doctor: Next! Oh. There really is a next.
She is about sixty, in a white coat and rubber boots. On the walls hang charts for testing the eyes. The letters on them are the usual ones, only they make up the words GET SOME SLEEP and CALL YOUR SISTER.
@Doctor: Strip to the waist. No, don’t, it’s cold. Breathe. Now don’t breathe. Now think of something nice.
You think. She listens with her tube, and frowns.
@Doctor: Your heart’s in the right place. Your radiation’s within the bounds of decency. But you’ve no name. How long have you not felt it?
* “Since this morning.”
* “It never got in my way.”

:: doctor_no
= The white cabin | Think it over
@Doctor: Never got in your way. Your tail never got in your way either, and where’s that now?
She pours you a spoonful of cod-liver oil. You drink it, because the hand is held out and the coat is white. At this age and in this position everybody drinks it.
@Doctor: One can go about without a name. Quite lightly, too. The stoves won’t touch you; what’s warm always takes you by your name.
@ But then you’ll get to the window. They’ll say: “Name?” And what will you show them? Your tongue?
You put out your tongue. She looks at it professionally.
@Doctor: A good one. But it isn’t much.
* Ask her to look for your card.
* Leave, unburdened.

:: doctor_card
= The white cabin | Learn what you are called
She has cards, in long drawers. She runs a finger along them, muttering. She stops at once, as if the card had put its own head out.
@Doctor: Children’s ward. November eighty-six. Frostbite, right palm, slight. Brought in by the hand, from the square. Refused to cry.
@ Said he hadn’t lost the mitten, he’d given it away. Said it had to be done.
She looks at you over her glasses. Her face becomes a different one. People with faces like that put iodine on grazed knees, and blow on it.
@Doctor: You’ve grown. Well, hello, Kite.
You try the word. It is old and worn, and just your size. That is what they called you in the yard, because you were always standing on the roof of the garages with your arms spread. Waiting for wind.
* Say: “Hello.”

:: doctor_name
= The white cabin | Walk on, with a name
@Doctor: %имя%. Have you got that? Now forget it until the second floor.
@ Further on there are the stoves. They’re kind. You’ll sit down, you’ll get warm, and they’ll ask: “And what do they call you?” And they’ll ask it so nicely that you’ll tell them.
@ Don’t. What’s warm doesn’t give a name back. It takes good care of it.
You ask why she is sitting here herself, in the middle of a field.
@Doctor: I have surgery from nine to two. What time is it now?
You look at the tower.
@Doctor: There, you see. Two hours to go. I always have two hours to go.
Your right palm aches a little. It always has. You just did not know that this is called remembering.
* Thank her and go out.
`;
