// What a sentence leads to: the whole quest without a picture.
import type { RoomId } from './rooms.ts';
import {
  answers,
  duckSays,
  type ItemId,
  items,
  noThanks,
  noUse,
  pocketAnswers,
  type Thing,
  type Verb,
} from './script.ts';

/**
 * The server can speak, but chat knows no prefix for it, so its lines are written out as pairs.
 */
export type Speaker = 'gallibrand' | 'pip' | 'ghost' | 'knight' | 'server';
export type Line = readonly [who: Speaker, text: string];
/**
 * With no lines and a room in to, he goes there at once. The window looks at hasWon when there is
 * no line to say, and does not pass it on from one line to the next, so a winning reply must come
 * without lines.
 */
export interface Reply {
  lines: readonly Line[];
  /** Where the hero goes once all is said. */
  to?: readonly [room: RoomId, x: number, y: number];
  hasWon?: true;
}

/** The twelve steps, in the order in which the duck thinks of them. */
export const deeds = [
  'candle',
  'coin',
  'paid',
  'lit',
  'fed',
  'fused',
  'powered',
  'form',
  'signed',
  'relieved',
  'dialled',
  'booted',
] as const;
export type Deed = (typeof deeds)[number];

/**
 * Plain data, because the window saves it as it stands. A saved night is laid over newQuest when
 * it is loaded, so a field added here also needs its first value there.
 */
export interface QuestState {
  /**
   * A deed is either true or absent. The window counts the keys to choose its greeting, so undoing
   * a deed would mean deleting its key.
   */
  done: Partial<Record<Deed, true>>;
  pocket: ItemId[];
  serverBooted: boolean;
  miscClosed: boolean;
  diskTaken: boolean;
  windowOpen: boolean;
  isDishTurned: boolean;
  isDishWired: boolean;
  cakeTaken: boolean;
  duckTaken: boolean;
  /** How often he has tried to get out from behind the ficus; nothing while he is free. */
  behindFicus: number | undefined;
  pushes: number;
  said: number;
}
export const newQuest = (): QuestState => ({
  done: {},
  pocket: [],
  serverBooted: false,
  miscClosed: false,
  diskTaken: false,
  windowOpen: false,
  isDishTurned: false,
  isDishWired: false,
  cakeTaken: false,
  duckTaken: false,
  behindFicus: undefined,
  pushes: 0,
  said: 0,
});

const hero = (...texts: readonly string[]): Line[] => texts.map((text) => ['gallibrand', text]);
const say = (...texts: readonly string[]): Reply => ({ lines: hero(...texts) });
/**
 * Adds without looking whether the id is there already. Its counterpart lose filters out every
 * copy of an id and puts a new array in the place of the old one; losing what he does not have
 * changes nothing.
 */
const gain = (state: QuestState, ...ids: readonly ItemId[]) => void state.pocket.push(...ids);
const lose = (state: QuestState, id: ItemId) => {
  state.pocket = state.pocket.filter((one) => one !== id);
};
/**
 * The counter is shared by all lists, so going from one list to another does not start the second
 * at its first text. With said at 5 and three texts this gives index 2 and leaves 6 behind. The
 * list must not be empty, or there is nothing to index.
 */
const inTurn = (state: QuestState, texts: readonly string[]): string => texts[state.said++ % texts.length]!;

/** What the eye finds there now. */
export const seenAs = (state: QuestState, thing: Thing): Thing =>
  thing === 'candlestick' && state.done.candle ? 'bareStick' : thing;
/**
 * The window asks this before a thing can be hit, so what is gone no longer stands in the way of
 * what lies behind it. carryOut does not ask. The candlestick stays in the picture; seenAs merely
 * gives it other answers.
 */
export const isGone = (state: QuestState, thing: Thing): boolean =>
  (thing === 'duck' && state.duckTaken) ||
  (thing === 'cake' && state.cakeTaken) ||
  (thing === 'knight' && Boolean(state.done.relieved));

/**
 * Undefined means that there is nothing special to say now: carryOut then takes the standard
 * answer, and combine a refusal. A deal may change the state first and still return undefined, as
 * closing the window does.
 */
type Deal = (state: QuestState) => Reply | undefined;
type Key = `${Verb} ${Thing}`;

/** What changes something; everything else is only answered. */
const acts: Partial<Record<Key, Deal>> = {
  'Take candlestick': (state) => {
    // From the second time on seenAs has already turned the thing into a bare stick, so returning
    // undefined leads to the answers of that one.
    if (state.done.candle) return undefined;
    state.done.candle = true;
    gain(state, 'candle');
    return say(answers.candlestick.Take);
  },
  'Take duck': (state) => {
    state.duckTaken = true;
    gain(state, 'duck');
    return say(answers.duck.Take, 'If I do not know what to do, I can talk to it.');
  },
  'Open desk': (state) => {
    if (state.done.coin) return say('The drawer is empty now. It looks relieved.');
    state.done.coin = true;
    gain(state, 'coin');
    return say('I open the drawer. A coin! (And a bus ticket for the 23:40. I missed that one.)');
  },
  'Open window': (state) => {
    // Read before the flag is set, or the first opening would already be answered as the second.
    const wasOpen = state.windowOpen;
    state.windowOpen = true;
    return say(wasOpen ? 'It is open. The night is coming in by itself.' : answers.window.Open);
  },
  'Close window': (state) => {
    state.windowOpen = false;
    return undefined;
  },
  'Use window': (state) => {
    if (!state.windowOpen) return say('Through the glass? I am a hero, not a bird.');
    // He arrives at x 24, west of the chimney, where the cake and the drainpipe are. The gate in
    // the cellar leads to x 280 on the other side, with the knight and the dish. There is no way
    // across, so the two ways up are not interchangeable.
    return { lines: hero(answers.window.Use), to: ['rooftop', 24, 132] };
  },
  'Open cellar': goDown,
  'Use cellar': goDown,
  'Talk pip': ({ done }) =>
    done.paid
      ? chat('Still here?', 'pip: The road is due in version 2.0. They have a chair for me.', 'It is a nice chair.')
      : chat(
          'What do I owe you?',
          'pip: One coin. It was one coin at six, too.',
          'pip: No hurry. I have read your whole ficus.',
        ),
  'Push pip': push,
  'Use printer': (state) => {
    // Without electricity the standard answer is enough. After that the form comes out once:
    // done.form guards it, so no second form turns up after the first has been given away.
    if (!state.done.powered) return undefined;
    if (state.done.form) return say('It has said all it had to say.');
    state.done.form = true;
    gain(state, 'form');
    return say(
      'Krrrr-zzt! Form 1348-R: "Relief of Knight from Duty". (Yes. I wrote a form. At half past two. It has a footer.)',
    );
  },
  'Take printer': (state) => (state.done.powered && !state.done.form ? acts['Use printer']!(state) : undefined),
  'Talk printer': ({ done }) =>
    done.powered ? say('It has electricity now. I go on encouraging it. One does not just stop.') : undefined,
  'Use ficus': (state) => {
    // Zero already means stuck. Whoever asks whether he is free must compare with undefined,
    // because a plain truth test would take the first moment behind the plant for freedom.
    state.behindFicus = 0;
    return say(answers.ficus.Use, 'Ah. I see. I am stuck now. (There is a way in. The way out is due in version 2.0.)');
  },
  'Talk server': ({ done }) =>
    done.powered ? { lines: [['server', 'INSERT DISK. PLEASE. IT HAS BEEN SO LONG.']] } : undefined,
  'Look server': ({ done }) =>
    done.powered ? say('All 64 lamps are on! (I made them blink each on its own. Look. Look!)') : undefined,
  'Use server': ({ done }) => (done.powered ? say('It wants a disk first.') : undefined),
  'Push server': ({ done }) => (done.powered ? say('It hums. Pushing a hum feels wrong.') : undefined),

  'Use stairs': () => ({ lines: [], to: ['lab', 104, 132] }),
  'Talk ghost': ({ done }) =>
    done.fed
      ? chat('How is the afterlife, my lord?', 'ghost: Slow. But it never crashes.')
      : chat(
          'My lord, may I have the fuse?',
          'ghost: I have guarded it for 650 years, boy.',
          'ghost: Do you know what I miss? Not people. Supper.',
          'ghost: Only the smell of it. One does not ask for much in here.',
        ),
  'Push breaker': (state) => {
    // The fuse is asked for before the lever. Once both are seen to, done.powered wakes the
    // printer, the gate and the server, which look at that flag by themselves.
    if (!state.done.fused) return say('I push it up. It comes down again, politely. It needs a fuse.');
    if (state.done.powered) return say('It is up. Never, ever touch a lever that is up.');
    state.done.powered = true;
    return say('CLUNK! ... Everything hums. (I did the hum with my mouth. It is the best sound in the game.)');
  },
  'Use breaker': ({ done }) => (done.powered ? say('It is up. It is perfect. Leave it.') : undefined),
  'Close breaker': ({ done }) => (done.powered ? say('It is up. Up is the open of levers.') : undefined),
  'Open fusebox': ({ done }) => (done.fused ? say('One fuse, in its place, humming to itself.') : undefined),
  'Look fusebox': ({ done }) => (done.fused ? say('No gap any more. I feel more whole, too.') : undefined),
  'Give fusebox': ({ done }) => (done.fused ? say('It has had its fuse. It is full.') : undefined),
  'Close fusebox': ({ done }) => (done.fused ? say('I close it. It opens again, to show me the fuse.') : undefined),
  'Talk fusebox': ({ done }) => (done.fused ? say('Bzz? ... Bzz! We understand each other.') : undefined),
  'Use fusebox': ({ done }) => (done.fused ? say('It does its work. I keep my fingers for mine.') : undefined),
  'Push fusebox': ({ done }) => (done.fused ? say('There is no gap left to push. I miss it a little.') : undefined),
  'Look cabinet': ({ miscClosed }) =>
    miscClosed ? say('The archive. ONE DRAWER AT A TIME, says the rule. I obeyed it. It felt good.') : undefined,
  'Close cabinet': (state) => {
    if (state.miscClosed) return say('All drawers are closed. The archive breathes out.');
    state.miscClosed = true;
    return say(answers.cabinet.Close);
  },
  'Open cabinet': (state) => {
    // The archive opens in two steps: closing it sets miscClosed, and then opening it gives the
    // disk. diskTaken stays set when the disk is used up, so the drawer gives no second one.
    if (!state.miscClosed) return say('Clack. It will not open. "ONE DRAWER AT A TIME", and MISC is hanging out.');
    if (state.diskTaken) return say('The drawer marked "DISKS" had one disk. It was a proud drawer.');
    state.diskTaken = true;
    gain(state, 'disk');
    return say('The drawer marked "DISKS". One disk: "ORVANE, DO NOT BEND". (I called it DISKS to look bigger.)');
  },
  'Use gate': ({ done }) =>
    done.powered
      ? { lines: [], to: ['rooftop', 280, 132] }
      : say('It is shut, and as dead as his lordship. (Sorry, my lord.)'),
  'Open gate': (state) => (state.done.powered ? acts['Use gate']!(state) : undefined),
  'Look gate': ({ done }) =>
    done.powered ? say('The gate stands open and hums. There is a stair to the roof.') : undefined,
  'Give gate': ({ done }) => (done.powered ? say('It has its electricity. It wants for nothing.') : undefined),
  'Talk gate': ({ done }) =>
    done.powered ? say('Thank you for opening. ... It hums. It has manners now.') : undefined,
  'Push gate': ({ done }) => (done.powered ? say('It is open. I push the air. The air gives way.') : undefined),

  'Use pipe': () => ({ lines: [], to: ['lab', 30, 132] }),
  'Use towerDoor': () => ({ lines: [], to: ['basement', 270, 132] }),
  'Close towerDoor': ({ done }) =>
    done.relieved ? say('Then I would be up here, alone with the moon. It could be worse.') : undefined,
  'Look view': () =>
    say(
      'All windows are dark, but for the tall house. There somebody has left lights on so that they make a number: 30.',
      '(That is my office. I turned thirty at midnight. I was going to go home at six.)',
      '(Then I thought: one more room. And you came by the window, on the left. Hardly anybody does. Hello.)',
    ),
  'Take cake': (state) => {
    state.cakeTaken = true;
    gain(state, 'cake');
    return say(answers.cake.Take);
  },
  'Talk knight': () =>
    chat(
      'Sir Baudrick! You may let go of the cable.',
      'knight: By whose order?',
      'Mine?',
      "knight: In writing, squire. With a lord's name under it. I have seen what happens to kingdoms without paperwork.",
    ),
  'Push dish': (state) => {
    if (state.isDishTurned) return say('It looks at the satellite. They look happy. Leave them.');
    state.isDishTurned = true;
    // The flag is set before dial looks at it. If the cable is in already, this push completes the
    // connection; if not, dial adds the hint about the cable.
    return { lines: [...hero(answers.dish.Push), ...dial(state)] };
  },
  'Look dish': ({ isDishTurned }) =>
    isDishTurned ? say('It looks at the satellite now. From time to time it peeks at the moon.') : undefined,
  'Use dish': ({ done, isDishWired }) => {
    if (done.dialled) return say('I listen. The dial tone is still there. (I am still singing it.)');
    return isDishWired ? say('It has its cable. Now it only has to look the right way.') : undefined;
  },
};

/**
 * This, chat and push must stay function declarations. The table above puts goDown and push in by
 * name while it is being built, and a const further down could not be read yet at that moment.
 */
function goDown({ done }: QuestState): Reply {
  if (!done.lit)
    return say('It is pitch dark down there. (I ran out of black, so it is really very dark.)', 'I need a light.');
  return { lines: [], to: ['basement', 40, 132] };
}
/** The hero begins; `who: text` is somebody else. */
function chat(...texts: readonly string[]): Reply {
  // Splits "pip: Hey!" into pip and "Hey!". A text without one of the three names in front does
  // not match, leaves who undefined and goes to the hero whole. A new speaker needs a place in the
  // pattern, or his name would be read aloud by the hero.
  const line = (text: string): Line => {
    const [, who, said] = /^(pip|ghost|knight): (.*)$/.exec(text) ?? [];
    return who ? [who as Speaker, said!] : ['gallibrand', text];
  };
  return { lines: texts.map(line) };
}
/** Whoever pushes seven times in a row hears a word for which there is no button. */
function push(state: QuestState): Reply {
  // Pushes 1 to 6 take the texts at index 0 to 5; the seventh sets the count back and makes the
  // hero say sorry. What makes it "in a row" is carryOut, which clears the count on any other
  // sentence about the picture.
  state.pushes++;
  if (state.pushes < 7)
    return chat(
      `pip: ${['Hey!', 'Hey.', 'I am standing here.', 'I really am.', 'It is a small castle.', 'Why?'][state.pushes - 1]}`,
    );
  state.pushes = 0;
  return chat('...sorry.', 'pip: It is all right. It is late for everybody.');
}
/**
 * Called after either half of the work, turning or wiring, so the order of the two does not
 * matter. Turned but not wired gives the hint about the cable; wired but not turned gives an empty
 * list, because slice drops that hint; with both, the deed is done.
 */
function dial(state: QuestState): Line[] {
  if (!state.isDishTurned || !state.isDishWired)
    return hero('Now it only needs the telephone cable.').slice(state.isDishWired ? 1 : 0);
  state.done.dialled = true;
  return hero('A dial tone! From the sky! (It is the same hum. I sang it higher.)');
}

// ── One thing with another ──

type Pair = `${ItemId} ${Thing | ItemId}`;
/**
 * Most deals here need no guard against being done twice: they take the item away, and carryOut
 * refuses an item that is not in the pocket. The item usually stands first in the key, but combine
 * tries both orders.
 */
const pairs: Partial<Record<Pair, Deal>> = {
  'coin pip': (state) => {
    state.done.paid = true;
    lose(state, 'coin');
    gain(state, 'pizza', 'matches');
    return chat(
      'Here. Keep the change.',
      'pip: There is no change.',
      'pip: One pizza, and matches with our name on them. Mind the salamander.',
    );
  },
  'matches candle': (state) => {
    // The candle is exchanged for a lit one and the matches stay in the pocket. What opens the
    // cellar is this deed, not the lit candle itself: goDown asks for done.lit.
    state.done.lit = true;
    lose(state, 'candle');
    gain(state, 'lit');
    return say('Fffft! There. Now it is a castle.');
  },
  'pizza ghost': (state) => {
    state.done.fed = true;
    lose(state, 'pizza');
    gain(state, 'fuse');
    return chat(
      'My lord, supper.',
      'ghost: Is that... cheese? In my day it was only a rumour.',
      'ghost: Leave it under me. Here, the fuse. I was only guarding it to have company.',
    );
  },
  'fuse fusebox': (state) => {
    state.done.fused = true;
    lose(state, 'fuse');
    return say('It fits. Things from 1348 always fit. (I measured it with my thumb on the screen.)');
  },
  'form ghost': (state) => {
    state.done.signed = true;
    lose(state, 'form');
    gain(state, 'signed');
    return chat(
      'Would you sign this, my lord?',
      'ghost: "Relief of Knight"... Baudrick! Is he still up there? I only said "hold this for a moment"!',
    );
  },
  'form knight': () => chat("knight: There is no lord's name under it, squire."),
  'signed knight': (state) => {
    // With this deed isGone lets the knight vanish from the picture, so the cable must change
    // hands in the same step.
    state.done.relieved = true;
    lose(state, 'signed');
    gain(state, 'cable');
    return chat(
      'knight: "Relieved"... So I may sit down?',
      'You may.',
      'knight: I shall sit down, then. At home. I wonder who lives there now.',
      'He has put the cable into my hand. Hear him on the stair: very loud, and very happy.',
    );
  },
  'cable dish': (state) => {
    state.isDishWired = true;
    lose(state, 'cable');
    const told = dial(state);
    return {
      lines: [
        ...hero('I plug it in.'),
        ...told,
        ...(state.isDishTurned ? [] : hero('It is still looking at the moon, though.')),
      ],
    };
  },
  'disk server': (state) => {
    // The disk stays in the pocket until power and dial tone are both there, so trying too early
    // costs nothing. The last step answers without lines, as hasWon requires.
    if (!state.done.powered) return say('It has no power. One does not feed the sleeping.');
    if (!state.done.dialled)
      return {
        lines: [['server', 'DISK READ. NO DIAL TONE. I AM AN ISLAND.'], ...hero('It needs the dish on the roof.')],
      };
    state.done.booted = true;
    state.serverBooted = true;
    lose(state, 'disk');
    return { lines: [], hasWon: true };
  },
  'cake pip': () => song('pip'),
  'cake ghost': () => song('ghost'),
  'cake knight': () => song('knight'),
  'lit cake': () =>
    say(
      'I put the candle into the cake for a moment. It suits them both.',
      '(...thank you. I have something in my eye. It is the monitor.)',
    ),
  'lit candlestick': () => say('It was nice there. But it is dark below.'),
  'lit ficus': () => say('No! (I only just learned to draw leaves.)'),
  'pizza pip': () => chat('pip: I have carried it for ten hours. We should see other people.'),
  'pizza server': () => ({ lines: [['server', 'WRONG DENSITY.']] }),
};
/**
 * A const is enough here, although it stands below the table: the deals call it from inside their
 * own functions, long after the module has been read.
 */
const song = (who: 'pip' | 'ghost' | 'knight'): Reply =>
  chat(
    'It says "Osya". Do you know an Osya?',
    `${who}: No. But one should sing anyway.`,
    `${who}: Happy birthday, dear somebody...`,
    '(You did not have to. I am saving this version.)',
  );

/**
 * Candle with matches finds nothing under "candle matches" and is then found as "matches candle".
 * Things in the room and things in the pocket share one key, so "lit cake" answers for the cake on
 * the roof and for the one he carries. Without a deal, or without a reply from it, people decline
 * in their own words and things get a general refusal.
 */
function combine(state: QuestState, item: ItemId, other: Thing | ItemId): Reply {
  const deal = pairs[`${item} ${other}` as Pair] ?? pairs[`${other} ${item}` as Pair];
  const reply = deal?.(state);
  if (reply) return reply;
  if (other === 'pip' || other === 'ghost' || other === 'knight')
    return { lines: [[other, inTurn(state, noThanks[other])]] };
  return say(inTurn(state, noUse));
}

// ── A sentence ──

export const hasItem = ({ pocket }: QuestState, id: ItemId): boolean => pocket.includes(id);

/**
 * The order of the checks matters. The count of pushes is settled first, then the ficus, then the
 * item, and last the verb. With an item the verb is not looked at: Use and Give lead to the same
 * pair.
 */
export function carryOut(state: QuestState, verb: Verb, place: Thing, item?: ItemId): Reply {
  const thing = seenAs(state, place);
  if (verb !== 'Push' || thing !== 'pip') state.pushes = 0;
  // While he is stuck every sentence about the picture ends here, also one with an item, so
  // nothing but the count of tries can change.
  if (state.behindFicus !== undefined) return leaveFicus(state, verb, thing);
  if (item) return hasItem(state, item) ? combine(state, item, place) : say('I do not have that any more.');
  // Deeds are looked up under the place itself, standard answers under what it looks like now. So
  // an emptied candlestick still finds its deal, but speaks as a bare stick.
  return acts[`${verb} ${place}`]?.(state) ?? say(answers[thing][verb]);
}

/** Pushing the plant helps at once, patience after three tries. */
function leaveFicus(state: QuestState, verb: Verb, thing: Thing): Reply {
  // Counts from 0, so the first three sentences give tries 1 to 3 and the texts at index 0 to 2;
  // the fourth sets him free whatever it says. Pushing the ficus frees him at any count. If that
  // push is the fourth try, the words for patience win.
  const tries = state.behindFicus! + 1;
  if ((verb === 'Push' && thing === 'ficus') || tries > 3) {
    state.behindFicus = undefined;
    return say(
      tries > 3
        ? 'I am out! (I moved the ficus with the mouse. Sorry. You were very patient.)'
        : 'I push the ficus. It lets me go. It did not have to.',
    );
  }
  state.behindFicus = tries;
  return say(
    [
      'I would love to. I am behind the ficus.',
      'From here everything is leaves. Perhaps if I pushed...',
      'I live here now. The light is good.',
    ][tries - 1]!,
  );
}

/** A verb on something in the pocket; the second thing comes with "Use". */
export function handle(state: QuestState, verb: Verb, id: ItemId, item?: ItemId): Reply {
  // A thing used with itself falls through and is answered as if it stood alone. So Use, coin and
  // coin again simply tells what the coin is.
  if (item && item !== id) return combine(state, item, id);
  if (verb === 'Look' || verb === 'Use' || verb === 'Give') return say(items[id][1]);
  // The duck speaks of the first deed in the list that is still missing, even if later ones are
  // done: with candle and coin done it is index 2, the paying. With none missing findIndex gives
  // -1, there is no text at that place, and the last words take over.
  if (verb === 'Talk' && id === 'duck')
    return say(duckSays[deeds.findIndex((deed) => !state.done[deed])] ?? 'We did it, duck.');
  return say(inTurn(state, pocketAnswers[verb]));
}
