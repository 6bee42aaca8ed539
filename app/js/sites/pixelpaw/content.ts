/*
 * Holds the words and pictures of the club's pages as read-only data, with nothing here that draws
 * or looks things up. The pieces are joined by keys: comments hang on an article's id or an
 * episode's number, and the pictures name their actors in the notation that paintActor in cast.ts
 * parses. Two small helpers add the year to short dates. They are constants called while the
 * module loads, so they must stay above the lists that use them. News, comments and guest entries
 * run from newest to oldest, while the lines of the song run forward by their start in seconds.
 */
import type { Ground } from './scripts.ts';

export interface Article {
  /**
   * Doubles as the key of the article's comments in newsComments. Change it in one place and the
   * comments no longer find their article, with no complaint from the compiler, since both sides
   * are plain strings.
   */
  id: string;
  title: string;
  author: string;
  /**
   * Written out in full as day, month and year, because articles do not pass through the helper
   * that adds the year to comments. It is text with the day first, so comparing two of these as
   * strings does not put them in order of time.
   */
  date: string;
  /** Markup. */
  body: string;
}

/**
 * The order here is the order of time, newest first, and has to be kept by hand when an article is
 * added at the top. Bodies are HTML with paragraph, bold and italic tags, so a literal < or & in
 * the text must be escaped. Apostrophes are the curly kind, since a straight one would end the
 * single-quoted string. The oldest article breaks off in the middle of a word on purpose of its
 * own joke: the text announces it, and a comment under it gives the answer, so do not complete it.
 */
export const newsArticles: readonly Article[] = [
  {
    id: 'last',
    title: 'Episode 16 has been shown. Please bring tissues and a pencil',
    author: 'Clara, President',
    date: '12.09.1999',
    body:
      '<p>So. It waved.</p><p>Eleven of us watched it at Hugh’s because he has the big telly and the small mum. Nobody said anything for the whole of the titles. Then Hugh’s dad, who had only come in to ask about the bins, said “Is that it? Is she <i>real</i>?” and had to sit down on the bins.</p>' +
      '<p>I know some of you are cross that we never find out whose hand it is. I was too, until about two in the morning. Then I thought: if you are drawn, and you find out, what do you want? You want them to look up.</p>' +
      '<p>The club is <b>not</b> closing. Series finish. Clubs have biscuits. Next meeting Saturday at three, and everybody has to draw one ear. Only one. We are going to put them together and see who she is.</p>',
  },
  {
    id: 'russia',
    title: 'Hello Russia!!! (Привет!!!)',
    author: 'Clara and Hugh',
    date: '14.07.1999',
    body:
      '<p>We got a letter from a <b>tape club in Russia</b>. They watch Pixelpaw on a cassette that has been copied so often the sea is green, and they did subtitles for it. There are sixteen episodes of subtitles and the whole file is the word “Дзинь”.</p>' +
      '<p>“Дзинь” is how a bell goes in Russian. Say it. It is <i>better</i>. Ours goes “ding” like a microwave. Theirs goes off like a tiny tram.</p>' +
      '<p>We answered the next day, in Russian, with Mrs. Platt’s dictionary from the war. I think we wrote “Hello Russia, we see your cassette, the cat is speaking on all languages.” They have not declared anything, so it must be right.</p>' +
      '<p>Also! A girl called Katya, who is thirteen and charges ice cream, has written a story where Pixelpaw finds a tape of herself being drawn. We read it out at the meeting with the dictionary and it took four hours. We have sent it to Tam at the studio. He rang back and did not say anything for a bit.</p>',
  },
  {
    id: 'boiler',
    title: 'We met Mr. Dabble. He mended our boiler',
    author: 'Hugh, Vice President (Biscuits)',
    date: '02.06.1999',
    body:
      '<p>My mum rang for a man about the boiler and when he said “there’s a draught in here” I <b>dropped a whole plate</b>.</p><p>His name is Mr. Ron Teasdale. He only went to the studio to bleed a radiator and they asked him to say “a warm, orange draught”. He said it the way he says everything, and now people write to him from Wales.</p>' +
      '<p>I asked if he minds about Eve. He put down his spanner and said that his wife did the lights at the Winter Gardens for thirty-one years, and the lady who writes it had asked him first, and that he thinks the saucer is the best thing anybody has ever put on television.</p>' +
      '<p>He would not let my mum pay. He took a biscuit (ginger). The boiler is very quiet now. You can hear the draught.</p>',
  },
  {
    id: 'meeting',
    title: 'Club outing to a real arcade: a report with a map of who was sick',
    author: 'Clara, President',
    date: '03.05.1999',
    body:
      '<p>Nine members, one Mrs. Platt, £14.60 in ten-pence pieces in a sock.</p><p>The arcade at Weymouth is called <b>Penny Gull</b> and it has carpet on the walls. We asked the man which was the oldest machine. He said “that one, don’t lean on it.” So we did not lean on it, and at ten to five, when everything else was going <i>bloop</i>, it coughed. <b>ALL NINE OF US HEARD IT.</b></p>' +
      '<p>Hugh left ten pence on the floor in front of it. On purpose. When we came past again after chips, it was gone.</p><p>Mrs. Platt says somebody picked it up. Yes. That is what we are <i>saying</i>, Mrs. Platt.</p><p>Who was sick: Hugh (waltzer), me (seeing Hugh).</p>',
  },
  {
    id: 'tapes',
    title: 'How to tape channel nine when your dad wants the snooker',
    author: 'Clara, President',
    date: '19.03.1999',
    body:
      '<p>1. Do not ask. Asking makes him think about it.</p><p>2. The video can record one side while the telly shows the other. Dads do not know this. It is the best-kept secret in England.</p><p>3. Use the tape marked HOLIDAY 1991. Nobody has ever watched HOLIDAY 1991.</p>' +
      '<p>4. If you are caught, say it is for school. It is. It is about <i>electricity</i>.</p><p>5. Snap off the little tab. Becky did not, and now between episodes six and seven there are forty minutes of a man being quietly good at snooker. We watch it every time. We know his name. It is Terry.</p>',
  },
  {
    id: 'launch',
    title: 'The Official English Fan Club is open!',
    author: 'Clara, President',
    date: '05.01.1999',
    body:
      '<p>Hello! This is the <b>official</b> fan club of Pixelpaw. We know it is official because we wrote to the studio and asked “can we be official” and a postcard came back that said “go on then”.</p>' +
      '<p>Pixelpaw is a cat out of an arcade game who comes out when the lights go off. She says “ding”. That is all she says, and if you think that is not enough you have not met anybody yet.</p><p>Members so far: me, Hugh, and Mrs. Platt, who is my mum but on the internet she is Mrs. Platt. The computer is in the hall, so if I stop in the middle of a word it is because somebody needed the pho',
  },
];

interface Said {
  /**
   * A free signature and not a key to anything: it can be a nickname, a job or a place, and the
   * same one may appear twice in a row.
   */
  user: string;
  date: string;
  /**
   * The texts below are plain words without tags, unlike the body of an article, so the two kinds
   * should not go through the same path on their way to the page.
   */
  text: string;
}
/**
 * Takes the day and month with a dot between them and puts the year after another dot. The year is
 * the same for every comment, so one from a different year cannot be made with this helper and has
 * to be written as a whole object. Nothing checks the date, and a full one passed by mistake would
 * end up with two years.
 */
const said = (user: string, date: string, text: string): Said => ({ user, date: `${date}.1999`, text });

/**
 * Keyed by the id of an article, and each of the six articles has its entry. The key type is any
 * string, so a misspelt id compiles, and looking up an id that is not here gives undefined and not
 * an empty list. A new article therefore needs a key of its own, even if nobody has commented yet,
 * or a reader that copes with undefined. No comment is dated before its article.
 */
export const newsComments: Readonly<Record<string, readonly Said[]>> = {
  last: [
    said(
      'Becky',
      '13.09',
      'I drew the left ear. So did six other people. She is going to have very good hearing on one side.',
    ),
    said('Tam (the real one)', '12.09', 'We watched you lot watching it. Not really. But thank you for looking up.'),
  ],
  russia: [
    said(
      'KaTeNoK_13',
      '15.07',
      'HELLO!!! i am katya. it is REAL me. ice cream is not melted yet i can wait. the hand waves because she was lonely too ok?? bye my brother is coming',
    ),
    said('Hugh', '15.07', 'WE WILL SEND THE ICE CREAM. Does anybody know how.'),
  ],
  boiler: [said('Mr. R. Teasdale', '04.06', 'My niece is typing this. It was a washer. You were all very kind.')],
  meeting: [
    said(
      'Penny Gull, Weymouth',
      '07.05',
      'Please do not leave coins on the floor. We have had to hoover round them. The old machine is not plugged in.',
    ),
    said(
      'Mrs. Platt',
      '04.05',
      'I did see who picked it up. She was about twelve and had a screwdriver in her pocket. I have decided not to think about it.',
    ),
  ],
  tapes: [
    said('Terry', '02.04', 'Hello. Somebody showed me this. I am glad it keeps you company.'),
    said('Becky', '19.03', 'It was ONE tab.'),
  ],
  launch: [
    said('Hugh', '05.01', 'Do I have to type it or can I just shout down the hall'),
    said('Mrs. Platt', '05.01', 'It was Nan.'),
  ],
};

/**
 * Keyed by the number of the episode, from 1 to 16 and not from 0, so an index into a list of
 * episodes needs 1 added first. A number outside that range gives undefined. Within an episode the
 * newest comment comes first, but those of one day are placed to be read downwards: under episode
 * 11 the puzzled remark stands above the "OH" that follows it. Sorting by date must leave equal
 * dates in their places, or the joke is lost.
 */
export const episodeComments: Readonly<Record<number, readonly Said[]>> = {
  1: [
    said('Night shift, Ward 4', '18.05', 'The cough got a round of applause from bed six.'),
    said(
      'Hugh',
      '06.01',
      'I have left ten pence on our landing every night since. Dad says we are being robbed in reverse.',
    ),
  ],
  2: [
    said('Hugh', '15.01', 'We had one screw left over as well. Dad says we do not mention it.'),
    said('Becky', '14.01', 'My manual also says that now. I wrote it in.'),
  ],
  3: [
    said('Mr. R. Teasdale', '05.06', 'That is a good saucer.'),
    said(
      'Clara',
      '21.01',
      'Mum puts a saucer out now. We have not got a cat. It is empty every morning and nobody is asking.',
    ),
  ],
  4: [
    said('Anon', '31.01', 'I rang her. We talked till the pips went.'),
    said('Becky', '30.01', 'B4 on the one at the baths is cheese and onion. I rang anyway.'),
  ],
  5: [
    said('Sophie, 6', '12.07', 'i waved at it and it twinkeled'),
    said('Clara', '07.02', 'I counted as well. There IS a gap. Under the left handle of the Plough.'),
  ],
  6: [
    said('Nan', '14.02', 'Was it meant to have no sound? I turned it right up and frightened the budgie.'),
    said(
      'Lorry driver, M6',
      '13.02',
      'Watched this parked up. Turned the engine off for it. First time I have ever turned something off to hear nothing.',
    ),
  ],
  7: [
    said('Hugh’s grandad', '22.02', 'I know they stop short. I am not daft. Do not tell them.'),
    said('Hugh', '21.02', 'Nobody in our house has beaten Grandad’s score since. We all stop ten short.'),
  ],
  8: [said('Rain', '28.02', 'Sorry.'), said('Groundsman, Hove', '27.02', 'It does that.')],
  9: [
    said('A geography teacher', '08.03', 'It does in the end, Becky, but bring sandwiches.'),
    said('Becky', '07.03', 'We live four streets from the sea and I went and checked. It does not.'),
  ],
  10: [
    said('Clara', '14.03', 'Mum knitted the other one. She did not say anything. It was just on the chair.'),
    said(
      'Lost Property, Waterloo',
      '13.03',
      'We have 214 left ones. If anybody has the rights, we are open until six.',
    ),
  ],
  11: [
    said('Hugh', '21.03', 'I don’t get it.'),
    said('Hugh', '21.03', 'OH'),
    said('Becky', '21.03', 'It will get to me on the bus.'),
  ],
  12: [
    said(
      'Inkreel Club, Samara',
      '18.07',
      'We listened on channel nine by night. There is. Very faint. It is maybe the neighbour, but he also listened.',
    ),
    said('Hugh', '28.03', 'My jumper did it too.'),
  ],
  13: [
    said('Sarah', '05.04', 'I HAVE GOT YOUR ROLLER SKATE. It is a size three. So was I.'),
    said('Dot', '04.04', 'I am called Dot and I moved as well. Rang Sarah. She still has my roller skate.'),
  ],
  14: [
    said('Tam’s dad', '11.04', 'It WAS noisy.'),
    said(
      'Mrs. Platt',
      '11.04',
      'We had one that same night. Clara thought it was part of it and would not let me look for the torch.',
    ),
  ],
  15: [said('The landlord', '18.04', 'I do not wear a hat.'), said('Hugh', '18.04', 'The screw. I SAW THE SCREW.')],
  16: [
    said('KaTeNoK_13', '13.09', 'i watched it without subtitles and understood everything'),
    said('Tam (the real one)', '12.09', 'It is my hand. But waving was her idea.'),
  ],
};

/**
 * The id is the start of an actor's description, a name from the cast table and a pose, and not a
 * plain identifier. It has no position, and paintActor throws without one, so a number must follow
 * it before it is painted: "paw sit" becomes, say, "paw sit 20". The pose matters for some more
 * than for others: talk moves Grumbold's mouth, while The Static looks the same in any pose and
 * float only makes paintActor bob it up and down. A new character needs a painter in cast.ts
 * first.
 */
export const characters: readonly { id: string; name: string; about: string; says: string }[] = [
  {
    id: 'paw sit',
    name: 'Pixelpaw',
    about:
      'Sixteen pixels tall when she was made, a bit more now. Comes out at one minute past eleven. Mends what she can, sits on what she can’t.',
    says: 'Ding.',
  },
  {
    id: 'momo stand',
    name: 'Momo Hatch',
    about: 'Twelve. Has a screwdriver, a spare key and nobody to sit with at lunch, until episode one.',
    says: 'You daft thing.',
  },
  {
    id: 'dabble stand',
    name: 'Mr. Dabble',
    about: 'Owns the Lowtide Arcade. Does not believe in cats after eleven, and puts a saucer out for the draught.',
    says: 'There is a draught.',
  },
  {
    id: 'blip sit',
    name: 'Blip',
    about: 'One pixel. Was going to be a star in a game that was cancelled. Is a star on Tuesdays, weather permitting.',
    says: 'Is this seat taken?',
  },
  {
    id: 'grumbold talk',
    name: 'Grumbold',
    about: 'Vending machine. Out of crisps since 1996, never out of advice. B4 is usually right.',
    says: 'Take a coat.',
  },
  {
    id: 'static float',
    name: 'The Static',
    about: 'Lives in the telly nobody plugged in. Took all the sound once, because nobody had ever stopped to listen.',
    says: '…',
  },
];

/** Drawn by members of the club. */
export const gallery: readonly { title: string; by: string; ground: Ground; who: readonly string[] }[] = [
  {
    title: 'Everybody, and Grumbold',
    by: 'Clara, 14. I ran out of room so Hugh is behind the vending machine.',
    ground: 'hall',
    who: [
      'grumbold talk 160',
      'dabble stand 128<',
      'momo stand 50',
      'static float 86@34',
      'blip hop 108',
      'paw sit 78',
    ],
  },
  {
    title: 'It does not repeat',
    by: 'Becky, 13. Forty-one blues.',
    ground: 'pier',
    who: ['momo sit 92<', 'paw sit 70'],
  },
  {
    title: 'The left glove',
    by: 'Hugh, 11. It is the right one. I got the sides wrong. Please like it.',
    ground: 'snow',
    who: ['dabble stand 116<', 'paw walk 70', 'glove lie 92', 'momo stand 40'],
  },
  {
    title: 'Toast, half past two',
    by: 'Mrs. Platt. I only meant to show them how the mouse works.',
    ground: 'roof',
    who: ['paw sit 84', 'blip sit 100', 'static float 124@22', 'boat float 150@24'],
  },
  {
    title: 'Player Two found',
    by: 'Katya, Russia. Came by post on graph paper, we coloured it as she wrote.',
    ground: 'game',
    who: ['paw sit 74', 'paw sit 108<', 'coin fly 91@36', 'blip hop 50'],
  },
];

export interface Guest {
  name: string;
  loc: string;
  /**
   * Present on every entry, as the helper below fills in a default for guests who gave none. Code
   * that shows it has to allow for a blank one.
   */
  email: string;
  /**
   * Free text, not a reference to the characters above: one guest answers with a whole phrase.
   * Looking a character up by this value can find nothing.
   */
  fav: string;
  date: string;
  msg: string;
}
/**
 * Builds one entry from named fields, so that five strings in a row cannot be swapped unnoticed.
 * The year is added as in the comments, so date must be only the day and month. The default for
 * email applies when the field is left out or undefined; the type does not admit null.
 */
const guest = ({
  name,
  loc,
  fav,
  date,
  msg,
  email = '',
}: {
  name: string;
  loc: string;
  fav: string;
  date: string;
  msg: string;
  email?: string;
}): Guest => ({
  name,
  loc,
  email,
  fav,
  date: `${date}.1999`,
  msg,
});

/**
 * The entries the guest book starts with, newest first like the comments. The readonly type makes
 * the compiler refuse a push, but it does not freeze the array at run time. To show a new entry,
 * build another array with that entry in front of these, which keeps the order and leaves this
 * list as it is for other readers.
 */
export const firstGuests: readonly Guest[] = [
  guest({
    name: 'Юля-тян',
    loc: 'Inkreel, Russia',
    fav: 'Pixelpaw',
    date: '22.08',
    msg: 'Hello from the club of tapes! My grandmother asks is the cat warm enough. She has wool.',
    email: 'inkreel@mail98.nom',
  }),
  guest({
    name: 'Terry',
    loc: 'Sheffield',
    fav: 'Mr. Dabble',
    date: '19.08',
    msg: 'I came about the snooker and stayed for the cat.',
  }),
  guest({
    name: 'A Vicar',
    loc: 'Dorset',
    fav: 'Grumbold',
    date: '30.07',
    msg: 'I am told I was not drawn in episode ten. I quite understand. I did like the glove.',
  }),
  guest({ name: 'Sophie', loc: 'age 6', fav: 'Blip', date: '11.07', msg: 'i am one to' }),
  guest({
    name: 'Orrin T.',
    loc: 'on tour',
    fav: 'The Static',
    date: '28.06',
    msg: 'Sampled your bell. Will pay in cheese.',
  }),
  guest({
    name: 'Night shift, Ward 4',
    loc: 'Leeds',
    fav: 'Pixelpaw',
    date: '17.05',
    msg: 'We put it on at eleven for the ones who can’t sleep. At one minute past, somebody always says it with her. Thank you.',
  }),
  guest({
    name: 'Hugh',
    loc: 'the biscuit tin',
    fav: 'all of them, even the landlord',
    date: '06.01',
    msg: 'First!!! (Clara says she was first because she built it. I was first to SIGN)',
  }),
];

/** Words of the opening, a line for each two bars, with what they mean. */
export const lyrics: readonly (readonly [seconds: number, japanese: string, english: string])[] = [
  [8.4, 'Yoru no machi ni, suzu ga naru', 'In the town at night a bell rings'],
  [11.7, 'Chiisana neko ga hitori aruku', 'A small cat walks alone'],
  [15, 'Gēmu no naka kara, nagai yoru', 'Out of a game, a long night'],
  [18.3, 'Moshimo kikoetara, henji o shite', 'If you can hear me, answer'],
  [21.6, 'Chirin, chirin, koko ni iru yo', 'Ding, ding, I am here'],
  [24.9, 'Chirin, chirin, nakanai de ne', 'Ding, ding, do not cry'],
  [28.2, 'Ashita mo kitto mata aeru kara', 'Tomorrow we will surely meet again'],
  [31.5, 'Jū-en dama hitotsu, chirin!', 'One ten-yen coin, ding!'],
  [41.3, 'Umi no kaze ga futo tomaru', 'The wind from the sea stops'],
  [44.6, 'Akari kiete, mada iru yo ne', 'The light is out, you are still there'],
  [47.9, 'Dareka ga wasureta jū-en dama', 'Somebody forgot a ten-yen coin'],
  [51.2, 'Hiroi ni kuru kara, koko de matsu', 'They will come back for it. I wait here'],
  [54.5, 'Chirin, chirin!', 'Ding, ding!'],
];
