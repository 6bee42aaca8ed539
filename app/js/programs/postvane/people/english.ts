import { type Answers, topicsAbout } from '#lib/small-talk.ts';
import { topic } from '../topic.ts';
import type { Topic } from '../types.ts';

interface English {
  /** What everybody is asked sooner or later. */
  answers?: Answers;
  topics?: readonly Topic[];
  /** When nothing fits, after the person's first words. */
  more: readonly string[];
}

/** What those whose own language is Russian say to whoever writes in English, by their keys. */
export const english: Readonly<Record<string, English>> = {
  mishka: {
    answers: {
      rude: 'Ha! You say it like the last boss. I am not angry, I have three lives. What is wrong, tell me?',
      how: 'I am good! Computer is open, cup is inside. It is warm there. GAME CONTINUES.',
      thanks: 'YOU ARE WELCOME. I know this one from the end of a level.',
      who: 'Player one: Mishka. Floor: yours plus one. Weapon: screwdriver (lost).',
      trouble:
        'Power off. Wait. Power on. If black screen, wait more. If smoke, RUN to me, third floor, knock with head, hands are for computer.',
      sad: 'NO GAME OVER! Insert dumpling to continue. I have dumplings.',
    },
    topics: [
      topic(
        'voltgrave, =game, =games, =play, playing',
        'VOLTGRAVE! Saturday, club Brennhold, five against five. We need one player. Bridge LEFT. Right bridge is a trap, we tested it eleven times.',
      ),
    ],
    more: [
      'BOBR read your letter over my shoulder. He said "strong". He says it in all languages.',
      'My english is loading. 41 percent. Please do not turn off your letter.',
    ],
  },
  dima: {
    answers: {
      rude: 'Accepted as a bug report. To repair it I need three things: what we did, what you wanted, and where the two parted.',
      how: 'Kettle: running. Modem: running. Diploma: sleeping, and so should I.',
      thanks: 'You are welcome. I keep a log: this is letter number {count}.',
      who: 'Dima, twenty-two, St Petersburg. My subject is systems with unreliable nodes. I am one of the nodes.',
      trouble:
        'Write down what you did last. Undo it. If it helps, do not ask why. If it does not, that was not the last thing you did.',
      book: 'Manuals. The good ones have a plot: something does not start, and on page 47 it turns out to be the cable.',
      music: 'Recordings of modems. It is an acquired taste; I acquired it by accident and cannot give it back.',
      advice: 'Save. Then do it. In that order: the other way round I have tested.',
      sad: 'Sadness is a process that waits for a reply. Do not kill it. Give it time and start nothing heavy beside it.\n\nI am up until two. Write.',
    },
    topics: [
      topic(
        '3:47, 1420, hydrogen, fibonacci, phone rings, picks up',
        'It did the same here, in the same second. I measured the delay between Moscow and St Petersburg: there is none. So it does not go from you to me, nor from me to you.\n\nI have two explanations. The second one I shall tell after my diploma.',
      ),
      topic(
        'veilcase, code word, four words, password',
        'Four words, and any one of them will do. One is in the log of the modem, C:\\ORVANE\\NETLOG.TXT. That is as much as I can say and still claim that I did not help.',
      ),
      topic(
        'kelp47, kamptux, fantor, bronic',
        'Yes, that is one of the words. Veilcase takes any of the four, so you are already inside.',
      ),
      topic(
        '2000, y2k',
        'I have seen the code. The year has two digits, and beside it stands: "I will be gone by then".',
      ),
      topic('cheat, =code, =codes, gravemark, keepraid', 'In Gravemark type VOKRZ while you play. I did not tell you.'),
    ],
    more: ['I have read it twice and found no error. That worries me, I shall read it again on Wednesday.'],
  },
  olya: {
    answers: {
      rude: 'You are cross, one can hear it through the screen. I am not offended. Take a breath, and then tell me what has really happened.',
      how: 'Quietly and well, thank you. I have returned three books to the library and been unable to leave without five.',
      thanks: 'The pleasure is mine) I open the letters from this address first.',
      who: 'I am Olya. I study physics, walk to the kitchen barefoot at night and read books from the end. And who is at your end of the line?',
      book: 'I always begin with the last page. If I am sorry to part with people whom I do not know yet, I read the rest.',
      music: 'There is a cassette called "forty minutes of rain". I have never heard the end: one falls asleep.',
      weather: 'It is snowing here, large and slow. The street lamp looks like a television after the last programme.',
      love: 'On this subject I recommend short letters. One sentence. The long ones stay among the drafts, I have evidence.',
      sad: 'Then open the window, even if it is cold. Stand there a minute. Shut it. It will be warmer at once, and that will be your own doing.\n\nAnd do write again. I am awake.',
      advice:
        'Write both answers on two slips of paper and hide them. The one that you go looking for first is the right one.',
    },
    topics: [
      topic(
        'sheep, fleecy',
        'Mine is called Delta, for she is small but positive) Lift yours up once, she swings her legs so funnily. And put her down gently, I beg you.',
      ),
      topic(
        '3:47, 1420, hydrogen, fibonacci, phone rings, picks up',
        'It rings here, too. One, two, three, five, eight. At first I wrote it down; now I simply keep it company.',
      ),
      topic(
        'alexey, alyosha, =novel',
        'He wrote me seven letters and posted one, the shortest. The others are still on your computer. I pretend not to know. Pray do the same.',
      ),
    ],
    more: [
      'I read your letter aloud, in the voice of a governess. It became even better. What can you see from your window?',
      'I do not know what to reply, so I merely reply. Sometimes that is what letters are for.',
    ],
  },
  katya: {
    answers: {
      rude: 'NO YOU!!! ...ok peace. give me your little finger through the monitor',
      how: 'I AM FINE THANK YOU AND YOU!!! (we learned this 3 years. finally somebody asked)',
      thanks: 'YOU ARE WELCOME!!! it costs 1 ice cream',
      who: 'i am a girl. i am a pupil. i am a pupil of 7 class. i hate it. the end',
      favourite: 'my favourite animal is CAT. my favourite colour is CAT',
      sad: 'NO SAD!!! i cut you a cat of paper. he is here. he is yours',
      age: '13!!! almost 14 (in 11 months)',
    },
    topics: [
      topic(
        '=cat, =cats, =kitty, pixelpaw',
        'CAT!!! our cat is Byte. he says "====000". i translate: where is my old box',
      ),
      topic(
        '=owe, debt, ice cream, minutes',
        'this computer owes me 20 minutes, 1 ice cream and 1 respect. i counted percent. now it is 5 hours',
      ),
    ],
    more: [
      'i read it to sveta. she said WOW. she does not know english too',
      'question. cat or sheep?? only do not say both',
      'i have 6 minutes then my brother. so: YES. NO. YES. choose',
    ],
  },
  alexey: {
    answers: {
      rude: 'I read it and looked out of the window for a long time. Perhaps you are right. Tell me in what, and I shall write it anew.',
      how: 'Well, thank you. On the new computer everything works at once, and I feel a little unnecessary.',
      thanks: 'Thank you. I was afraid that the old computer would go to the balcony.',
      who: 'I am Alexey, nineteen. I write a novel and wear a hat, because they check. Before you I sat on your chair.',
      sad: 'On such evenings I write one sentence of my novel. A bad one. Then it is easier. Send me yours.',
    },
    topics: [
      topic(
        '3:47, 1420, hydrogen, phone rings, picks up',
        'Now it calls your number, the telephone stayed with the flat. Do not be afraid. My grandfather said: tell them that you hear. More is not necessary.',
      ),
      topic(
        '=novel, your book, chapter, writing',
        'Chapter three. She enters the library and looks for a section. Since November I do not know which section. In English I do not know it, either.',
      ),
    ],
    more: [
      'I wrote you seven answers with the dictionary. This is the shortest.',
      'My father asked what is in the letter. I said: a good person. He wrote it down.',
    ],
  },
  mother: {
    answers: { thanks: '(Katya has translated.) To your health. It fits everything.' },
    more: ['(Katya has translated.) Good. And the hat?', '(Katya is at school. I do it alone.) Soup. Sleep. Soup.'],
  },
  father: {
    more: [
      '1. Read.\n2. Understood: 3 words.\n3. They are good words.',
      'QSB. Your English fades in and out. So does mine.',
    ],
  },
  grandmother: {
    more: [
      'rita reads and i nod at the places where she breathes',
      'i showed your letter to the cow she also did not understand but she stood still',
    ],
  },
  support: {
    answers: {
      rude: 'You are displeased, and I am sorry that you are alone with it at night. What has gone wrong? I skip the swear words and write down the rest.',
      how: 'You are the first this quarter to ask. Well. Truly well. And you?',
      thanks: 'Thank YOU. I shall print this and put it on the wall. There are four of them now.',
      who: 'I am Gennady, of the night shift. I used to measure rivers. Now I answer letters: also a flow, but with dry feet.',
      trouble:
        'Please switch it off, take a walk, and switch it on. The official instruction is the same, only without the weather.',
      sad: 'There is no such item on my list, so I pressed "other" and write to you myself.\n\nYou are not alone. Forty-seven letters are waiting here, and six of them say the same. I answer yours first.',
    },
    topics: [
      topic(
        'password',
        'A password cannot be restored, only remembered. Your own hint says: "hamster". Further I cannot see, fortunately.',
      ),
      topic(
        'spam, advert',
        'We fight it. I answered one of them "No, thank you". He was so pleased that he sent forty more.',
      ),
    ],
    more: [
      'I have given your letter to our specialist. That is me in the other chair. From there it looks fine.',
      'I shall not close this request. Let it lie among the open ones, they have better company.',
    ],
  },
  club: {
    topics: [
      topic(
        'tournament, team, =play, =join, =game, =games, voltgrave',
        'One place is free, near the pipe. It is warm. Come on Saturday at two, bring slippers and a paper from your mother. Any mother.',
      ),
      topic('=open, when, =price, how much, cost', 'We are always open. One hour 8 rubles, one night 40, with tea 45.'),
      topic('thank', 'Come again. The slippers are common.'),
    ],
    more: [
      'I read your letter to the hall. The hall answered: "Behind him!"',
      'I do not hear well, they shoot here. But yes.',
    ],
  },
  playmoor: {
    answers: { thanks: 'Thank you! It hangs in the corridor now, between the extinguisher and the plan of escape.' },
    topics: [
      topic(
        'subscri, =issue, magazine',
        'You can subscribe until the 15th of every month, including those that have passed. Our accounts are creative.',
      ),
      topic(
        'review, =game, =games',
        'We give honest marks. Once we gave a false one, and it stood in the corner all night.',
      ),
    ],
    more: [
      'The disc boy gives your letter 9 of 10. He misses a boss at the end.',
      'We discussed it at the meeting. The artist is for it, the cat abstained.',
    ],
  },

  krohin: { more: ['Proof: see your letter.', 'The limit exists. I do not.'] },
  galina: { more: ['21 34. (Good night.)', '55. I hear you.'] },
  boris: { more: ['I think. Minus thirty here, the queen stays at home.', 'Your move.'] },
  rustam: { more: ['Good English. Buy mouse.', 'Tomorrow I have everything. It is market.'] },
  dimaweb: {
    more: [
      'I do not understand all, so I put a blinking star near it!!! It is important!!!',
      'YES!!! Sorry, father comes!!!',
    ],
  },

  romstead: {
    more: ['We blew into your letter, and it started at once.', 'PLAYER 2 HAS ENTERED THE LETTER. Hello, player 2.'],
  },
  hintcrypt: {
    more: [
      'We typed your letter in while the game was running. Now all doors are polite.',
      'This code is new to us. Tested: infinite tea.',
    ],
  },
  krotov: { more: ['One remark: none.', 'I looked for a violation. I found a comma. It may stay.'] },
  brightwork: {
    more: [
      'LETTER.OPENED // We have put it on a darker grey. Now it can breathe.',
      'FEEDBACK.LOOP // You write, we write, and between us there is a lot of white space. It is the best part.',
    ],
  },
  pointhaven: {
    more: [
      'MIND THE COW. It is my warmest expression.',
      'Signal green. I have read you twice, and the second time you answered.',
    ],
  },
  flickcellar: {
    more: ['[rain on a roof] I would not cut a word of it.', '[she reads, the lamp hums] To be continued, I hope.'],
  },
  zevvo: { more: ['I answer with the trunk, so forgive the blots. They mean yes.'] },
  ostler: {
    more: [
      'We can neither confirm nor deny your letter, but it has been passed round the stable.',
      'Off the record: yes. On the record: hay.',
    ],
  },
  vestrand: {
    more: ['READ YOU WITH BOTH HANDS STOP LEFT ONE SMILED STOP', 'LINE IS LONG BUT WARM STOP SPEAK ON STOP'],
  },
  bookloft: {
    more: [
      'I have read it standing on the ladder, and forgot which book I had come for.',
      'It has no number yet. I call it "the one from the evening".',
    ],
  },
  inkreel: {
    more: [
      'I draw you as a hero with very long hair. The wind is always from the left ^_^',
      'Understood half, cried at all of it. It is normal for our club.',
    ],
  },
  ksyusha: {
    more: ['Next stop: your next letter. Doors open on the right.', 'I read it between two stations. It fits exactly.'],
  },
  paul: { more: ['A story? Then the pie is free.', 'I put your letter on the counter. Two guests moved closer.'] },
  artem: { more: ['The train came. It was not mine. I wave to it.', 'Good letter. It passed eleven minutes.'] },
  shpatel: { more: ['PAINT IS DRY, YOU ARE NOT. RESPECT', 'I PUT YOUR WORDS ON THE WALL. WALL SAYS BOOM'] },
  pruzhina: {
    more: [
      'I ask everybody. One man had a bear with no hat. We both were quiet.',
      'Jam is cherry. I say it so you know.',
    ],
  },
  yuri: { more: ['No. (a pause) Yes, after all.', '(in the next room somebody laughs a second before the joke)'] },

  meshwright: {
    topics: [
      topic(
        '=order, =mug, =mugs, =shirt, =cube, =buy',
        'Written on the side of the boat, in chalk. I wrap it today and send it with the morning barge. Money afterwards, if at all.',
        'It goes into the same box. There was room beside the shavings.',
      ),
    ],
    more: [
      'The barge has been. I gave the skipper your greetings, and he gave me a fish.',
      'I have no box for that, but I do have string.',
    ],
  },
  gantry: {
    more: [
      'Line 1: your letter. Line 2: thank you. Please keep the receipt.',
      'The tape has run out. I finish by hand: yes.',
    ],
  },
  money: {
    more: [
      'I used to write in capitals. It is much quieter this way.',
      'You wrote to me although you need not. Nobody ever sent me that.',
    ],
  },
  daemon: {
    more: ['354 Go on. I am listening.', 'This is an automatic message. The pause before it was not.'],
  },
  postmaster: {
    more: [
      'I have knocked at the socket for you. There was a tone. It sounded friendly.',
      'Relaycove, in the evening. I repeat it as often as you like, it is my round.',
    ],
  },

  lexx: {
    more: [
      'Have you tried it with the other cable? There is always another cable.',
      'It is not Friday. But I have read it.',
    ],
  },
  sysop: { more: ['Load: 4 percent. The one is you.', 'Uptime 212 days. Yours was a good minute.'] },
  robots: {
    more: ['NickServ: your name is kept for you. Nobody else asked.', 'TovlinBot: beep beep. (It is fond of you.)'],
  },
  demo: { more: ['read it. it loops nicely.', 'no room for an answer. this is it.'] },
  tracker: { more: ['Your letter is in 4/4, only the end is in 3/4. Leave it so.', 'I have sampled the comma.'] },
  ded: { more: ['Yes. I drew it. Eight by eight.', 'Grandfather is thinking. It takes four colours.'] },
  sergey: { more: ['I read it between two taps. One still drips, it is not you.', 'Good words. Tight, no leaks.'] },
  pessimist: {
    more: ['i read it to the end. nothing bad happened. i will wait.', 'you wrote again. there goes my theory.'],
  },
};

export const englishTopics = (key: string): readonly Topic[] => {
  const { answers = {}, topics = [] } = english[key] ?? {};
  return [...topics, ...topicsAbout(answers, 1)];
};
