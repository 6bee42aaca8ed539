/** Row for row what `window4` tells. */
export const window4 = `
:: window
= Window 4 | Get your item
Hello.
You have got here. I was just writing about you. Wait, let me finish the line: “...went up to the window and saw that behind the glass was a woman of about fifty, in a cardigan, with one hand in her pocket.” There. That is me.
You will have noticed on the way that somebody has been writing everything down. The wicket, the soup, the basin. I cannot see very well from here, so I write briefly. Where I cannot see, I ask the things.
Behind me are shelves. On the lowest one, between a samovar and a double bass, sits Quillan, together with his chair. He has a tag on him: “Handed in. By whom, unknown.” It is unknown to him. It is known to me.
Now we have to follow the form. Here I do everything by the form, or else it all falls apart.
@Me: Name?
* “Kite.”
* “Ashen.”
* Say nothing, and put the left mitten on the glass.

:: name
= Window 4 | Get your item
@Me: Kite...
I run my finger down the register. I do not have to look, I know the page. But if I do not look, it will be over at once, and I am not ready for that.
@Me: Kite. Here we are. That isn’t a surname, you know. I asked you then: “What shall I put down for you?” And you said: “Kite.” I said: “That’s a fine surname.” And you: “It isn’t a surname, it’s for later.”
You stand there and say nothing. You have grown. I should not have known you. By your handwriting I should have: you begin your “g” from the wrong side.
While I run my finger down the page, you take the left mitten out of your pocket and put it on the glass. What for, you do not know. I do.
@Me: It’s a small item. Will you wait, or is it urgent?
* “I’ll wait.”
* “It’s urgent. It has been urgent for twelve years.”

:: no_name
= Window 4 | Get your item
@Me: Ashen. There’s nobody of that name.
@ There’s Ashby, an accordion. There’s Ashworth, patience, two sacks. No Ashen.
I know that you are you. But the window does not. My window is strict: without a name it issues nothing but a certificate that there is no name.
I could give you a hint. I sit and hold my pen with both hands, so as not to give you a hint. It is not allowed. But one can simply look very attentively at your left pocket.
I look at your left pocket.
I look at it so hard that the geranium falls off the window sill.
* Put the left mitten on the glass.

:: left
= Window 4 | Get your item
You put the mitten on the glass. It is blue. The thumb has been darned, in a slightly darker wool.
I write. The letters are jumping; forgive me.
@Me: “Produced the other one of the pair.” That’s... Yes. That’s better than a passport.
@ Everybody has a passport. But people usually throw the other one away. They think, what’s the use of one.
You say that you could not. That every spring you went through your pockets, got as far as the mitten, and put it back. And that every spring you felt like a fool.
The frog on your shoulder says “croak”. I enter it in the column for witnesses.
@Me: One moment, please. The item is close by. It always is.
* Wait.

:: thing
= Window 4 | Decide what to do with it
I take my hand out of my pocket. There is a mitten on it. The right one, a child’s, blue. It goes halfway up my fingers. I take it off, and lay it beside yours.
It is warm. Well, of course it is warm. I have been wearing it.
@Me: It was November, they’d turned off the heating. You climbed up here, by yourself, without your group. You asked if I’d lost my glove. You took off one of your own, and pushed it through the window. You said: “Have it, I’ve still got a pocket.”
@ I told you I couldn’t take it without a receipt. I made one out. You said: “I’ll bring you the other one later. I promise.” And you ran off, the bus was hooting. It was one minute to twelve.
And that is all that you lost. As you see, you did not lose anything.
* “And you waited?”
* “Would you like to hear a joke? It’s about a bath-house.”
* Look at the small print on the receipt.

:: waited
= Window 4 | Decide what to do with it
@Me: I was working.
That is true. Things came in, and I wrote them down. People came in, and I gave them their things. Sometimes they were glad. Sometimes they looked at the umbrella that had been found as at an old acquaintance to whom one owes money.
And in the evenings... There were no evenings. But if there had been any, I suppose I should have waited.
You touch something under your jacket. Cardboard. Tapes. I pretend not to see it. I have been pretending for twelve years.
@Me: I sent the receipt this year. One may not do it earlier, there’s a storage period. I didn’t think you’d come. Grown-ups don’t come for things like that, they have their work.
* “What can I do with it?”
* “And whose is all that?”
* Look at the small print on the receipt.

:: joke
= Window 4 | Tell it
I put down my pencil. This is against the rules. Somewhere on the river the bridge is missing for a minute, and Lieutenant Borkalin is left hanging on his word of honour.
@Me: Tell me.
You tell me. The walker, the general, the hill. You show me the basin with your hands. You get to the other one, the dry one. He turns round. And he says...
And now, of course, the telephone rings.
It has not rung since eighty-six. I pick it up. There is the sound of a fire, and somebody far away asks with his mouth full: “Miss, who was it that stirred the soup, wasn’t it you?”
I hang up. We look at each other. Then I laugh. For the first time in all this lunch break. The geranium on the window sill gives a start, and seems to decide to live a little longer.
@Me: All right. You can finish it later. There ought to be something for later.
* Back to the mittens.
* “But still. Did you wait?”

:: shelves
= Window 4 | Decide what to do with it
I move aside so that you can see. The shelves go back a long way. From outside the building is smaller, but the things squeeze up; they understand.
There is somebody’s handwriting, from before the accident. There is the smell of a summer house, in a jar, not to be opened. Ashworth’s patience, both sacks. Half a tangerine. Full marks in physics, corrected, but honest. The name of a dog. Sanya the First: he sits quietly, drinks tea, and nobody comes for him, because everybody is sure that they have the Second.
The dignity of a washstand. From the depot, that is, it came in recently.
The last twenty metres of the square, rolled up. The Measurer never did come for them.
One of the napkins on the shelf is bulging. Under it something made of copper is holding its breath.
@Me: There’s no such thing as other people’s things. There are only those who didn’t get here.
* “And what can I do with mine?”
* Look at Quillan.

:: shelf_courier
= Window 4 | Decide what to do with it
Quillan sits on the chair, the chair stands on the shelf. On his knees is the empty camera. He recognises you and nods. Again as people nod from the window of a train.
@Quillan: Oh. You closed that door properly. There was no draught.
@ I’m not angry, you know. Tariff wrote me off, and whatever’s been written off comes here. It’s warm. Only there’s nothing to take pictures of. Things don’t blink, it’s dull.
You look for something to say. There are eleven knots in your head, and all of them are sailors’ knots.
@Quillan: Don’t stand there like that. You’ve your own thing to collect. One item per person, I know the rules, I’m sitting under them.
And he points the empty camera at you, and presses the button. So that the hand will remember.
* Back to the glass.

:: small_print
= Window 4 | Decide what to do with it
You lay the grille on it. You have read it before, but in front of me you read it again, aloud.
You lay the grille on it. The letters close ranks, and you read aloud.
> The bearer may: collect the item. Leave the item. Exchange it for somebody else’s. Or take the place of whoever issues it, should she be tired.
@Me: I didn’t write that. That’s how the form is.
But whether I am tired you do not ask. You look at my chair. The chair took on my shape long ago, and the poor thing is the least comfortable of us all.
You screw up your eyes. Every other letter. You turn it to the lamp. I can see what it says; from my side one can see everything. But one may not read small print for other people. That must be the only thing for which we are punished here.
@Me: It’s nothing terrible. It’s just one more possibility than you know about. It nearly always is.
* “So what can I do?”

:: choice
= Window 4 | Decide
Two mittens are lying on the glass. They lie as if they were holding hands, but perhaps I am making that up. I make up a great deal here, one cannot see very well.
@Me: One item per person. That’s the rule. Think it over.
Outside the window is the noon. You are in no hurry, and neither is it.
Outside the window it is one o’clock. A real one. I keep losing my place and looking at it.
And one more thing. I did not want to ask. There was a man before you. Ninety-seven. Every week I shake out his cap, because of the moths... Where is he?
You look at the floor. I put a full stop in the register. A large one.
* Take the mitten.
* Give her the other one. You promised.
* “May I have somebody else’s? That umbrella there, it’s sad.”
* “I should like Quillan, please.”
* “I have one more receipt. Forty-one.”
* Take the bell for Barterov after all.
* Put case No. 43 on the glass.
* Ask about case No. 43 once more.
* “You are tired. Let me sit there for a while.”
* Sit down on her chair after all.

:: end_pair
= The way back | Home
You take both. You sign, with a flourish on the last letter. I say: “Thank you for coming in.” That is by the form.
On the way back the road reels itself in: eleven thousand, seven, one. The thread behind your back has not gone slack once.
Your way back lasts until spring. The field, the snow, the field again. You come out in the wrong place, but the wicket comes to you.
Borkalin meets you on the bank where he has a good memory. He hugs you at once.
From the bridge you hear: “Fifteen!” So somebody has told him after all.
The frog gets off at the river. It looks back. It is a pet, when all is said and done.
At home you lock your door. Behind the door somebody takes his place, quietly and politely. He is after you.
Marrik ticks you off in the column “returned”. It is the first tick in twelve years. He puts a ring round it.
In the evening you hang the mittens on the radiator, as a pair. They are small. What could they help against, really. But they are drying nicely.
And I sit here, blow on my fingers, and write. The letters have grown smaller. It is only the cold, don’t you worry.
< Turn back on the doorstep, to the window.

:: end_promise
= Window 4 | Done
You push both of them over to me.
@You: There. The other one. I’m sorry it took so long.
I have no form for such a case. There is one for fire, for flood, and for “changed his mind”. For this there is none. I take a clean sheet and write it myself: “Promised to come back. Came back.”
I put them on. The left one goes halfway up my fingers, too. It must look funny: an elderly woman with mittens on her fingertips. You do not laugh. You straighten the one that is crooked.
In your pocket Forty-one is waiting. Never mind. You know the way now, and Barterov has just oiled the door.
You do not look at the register. There, one line further up, is a full stop. The mittens do not cover it; I have tried.
Footsteps on the stairs. Ostrag. His hands are kneading the air where the cap will be. “Did anybody keep my place here?” Yes, I say. Somebody did. Come in.
Your pocket is empty now. All the way home you keep your hand in it, and it is warm.

:: end_umbrella
= The way back | Home, under an umbrella
@Me: Somebody else’s? You may. Only then it’s yours.
The umbrella is black, with one bent rib. Handed in in 1974. On the handle somebody has scratched “Lyova”. Lyova never came: he was offended with the rain.
You open it on the front steps, and at once it begins to rain. It is a small rain, a personal one, exactly the right size. And so you walk, the two of you.
You count the steps back; the rain loses count, and starts again. By the river it has mastered addition.
You have forgotten the way, but the rain remembers it: it has fallen here before.
@Grandmother: I told you not to go. You’re wet through.
At home the umbrella stands in a corner, and is not sad any more. At night you wake up and feel about under your pillow. It is dry there. There is nothing there.
I have your mitten. Should you want it, the opening hours are the same.
< Close the umbrella. Think again.

:: end_courier
= The way back | The two of you
You say it quickly, so as not to change your mind. On his shelf Quillan stops singing.
@Me: Are you sure? It would be instead of the mitten. One item per person.
@Quillan: I’m not an item. I’m on the books.
There are eleven knots. You untie them on the floor, below the shelf, and nobody interrupts you, and this time the door is not closed. He looks at you, on a long exposure.
@Quillan: And I thought it was me, on that side of the window. It turns out that I was waiting for you.
You take the chair with you. You will send Tariff the bill.
The way back is long. He stops at every puddle and clicks his empty camera. The mitten has stayed with me, on my right hand. But you know, I watched you go, and it seemed to me that both hands grew warmer.
< Back to the window. Quillan will wait.

:: bell
= Window 4 | Decide
@Me: Forty-one! Barterov. Good Lord. I dust it every Friday. That is, I would dust it every Friday.
On the shelf, under a napkin, is a shop bell. A copper one, with a dent. I put it on the glass and hold its tongue with one finger, so that it will not speak before its time.
@Me: The authorisation is in order. The handwriting is dreadful.
@ But it’s one item per person. Either his or yours. I don’t make the rules. I tried once, and what came of it was a Thursday without a morning.
The mitten is lying on the glass. The bell is keeping silent with all its might.
* Take the bell for Barterov.
* Leave it for another time.

:: end_bell
= Barterov’s shop | Go in
The bell is silent all the way. You carry it by its tongue, like a cat by the scruff of its neck.
Over the river the sun is setting. Borkalin has come out of both his sentry boxes to look.
Over the river there are stars, and behind them, far off, still the same hole of noon.
The door is where it was, on the counter. It has been oiled. Barterov sees what is in your hand, and begins to count nails, in great detail.
You hang the bell on its hook. You take the door off the counter and set it in the doorway. You go out. You close it. You stand in the street. The soup, the frogs, the cat.
You push.
Ting.
Silence. A long one. And then, from the back of the shop, hoarsely, as if a throat were trying on somebody else’s coat:
@Barterov: Coming. Coming.
< Back to the window, where one can choose otherwise.

:: chair
= Window 4 | Decide
I say nothing. My pencil rolls across the table, and I catch it. I always catch it. Once I caught it in my sleep.
@Me: That’s in the small print. The last line.
@ It isn’t difficult here, you see. The things are quiet. The people are polite, they want something, after all. One only has to keep writing. If one doesn’t write, it all runs together. The road, the field. Once the bridge was gone for half a day, because my pencil had broken.
I stand up. My knees are surprised. On the other side of the glass is the corridor, and it turns out to be green. I have always written “grey”.
The chair is empty. It looks at you like a dog that has been shown its lead.
* Sit down.
* “No. That’s your chair.”

:: end_chair
= Window 4 | Write
You sit down. The chair creaks, tries you out, and sighs.
She walks away down the corridor, wearing one mitten. Once she looks back. You want to wave, but there is already a pencil in your hand.
At first you can see nothing. Then, if you do not screw up your eyes, you can see everything at once, small and a little from the side. The river. The lieutenant. The stoves. The smoke is trying to form a letter. A helicopter with a light in it. Oh, so that is what it is.
Before you is a clean sheet. It is waiting. Far away in the south a bus is stopping. Somebody gets off, looks about him, and pats his pockets.
You wonder how to put it to him briefly. So as not to frighten him. And you write:
> The wicket gate stands in a field by itself. It has no fence.
Now you know where it was handed in.
< Stand up, before the pencil has grown warm.

:: case43
= Window 4 | Ask for her
You put down the folder. The bow on its tapes is yours; I do not tie them like that.
For a long time I cannot read what is on the cover. It has nothing to do with my glasses.
@Me: This is mine.
@You: I know. I’ve come to collect it. For you. You can’t serve yourself.
@Me: One has to ask twice. That is the procedure.
The folder is lying on the glass, where you left it. I have not touched the bow on its tapes.
@You: May Zoya have her evening? Please, may Zoya have her evening?
On the shelf behind me, between a globe and a pair of skis, a cake box has been standing for twelve years. I have never opened it. It smells of lilac, and inside somebody is softly tuning a fountain.
I put the box on the window sill and look out. Noon. The evening cannot go out there; it would not last a minute. It would burn.
I take hold of the lid. And I see the full stop in the register. The queue is not closed: Ninety-seven is neither under “arrived” nor under “left”. As long as he is missing, the window is open. As long as the window is open, I am at work. It will be an eternal shift, then.
* “Open it.”
* “First the clock has to go.”
* Take your hand off the folder.

:: case43_noon
= Window 4 | Decide
@Me: The clock... You’re a good boy. Nobody can do that. There’s a door for workers, and the workers are at lunch.
You look at the tower. It is a hundred metres away, and one noon. The stairs are right here.
@Me: You may go there, if you like. The window won’t run away. I’ll hold it.
I am holding it. I really have taken hold of the frame, with the hand that has the mitten on.
Or you may stay, and decide with what there is. People do that, too. Nearly everything in the world was made out of what there was.
* Go to the tower.
* Decide now.

:: case43_queue
= Window 4 | Decide
You explain. First about the two hands’ breadths. Then that it is no life either, to stand there for nine years. Then you stop explaining.
I listen. I can do that. People have come to me with worse, but usually they wanted to leave it here, for safe keeping. We do not accept that.
On a hook hangs a grey cap. One of its flaps is sewn on with black thread. It is not getting wet. I can tell you that, since there is nobody else to tell.
@Me: The box will wait. It’s used to it. And you decide about your own.
* Back to the mittens.

:: end_open
= Cindervale, 18.05 | There is no hurry
The lid. First comes the smell. Then the light, lilac, and warm on one side. It steps over the window sill, looks round the square and says to the clock: “May I?” The hands make room for it.
Five past six. Friday.
From below people are coming up for their things. Ostrag first; he had kept his place. He puts on the cap, goes to the window, and waves. Just like that. At the station somebody waves back.
Quillan clicks. For the first time in years there is film in the camera.
Halvik is taking everybody down. Down! The violins cannot keep up.
The Measurer measures the square, and each time he gets the same. He is alarmed, and then he gets used to it.
Borkalin comes, with a spoon. He hands in both banks. He takes back one.
By the fountain is a man with flowers. I stop. You hand me the second mitten; I am wearing the first. From the river Grandmother has come, and looks at us. “I told you not to go”, she says. And gives me a large one, blue, finished. “I was wrong. It happens.”
I put down my pencil.
From here on it is you.
`;
