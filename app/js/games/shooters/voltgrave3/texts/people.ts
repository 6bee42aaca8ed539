/*
 * Supplies the chat lines that players type on a given occasion, in Russian and English. A request
 * goes through linesOf, which looks first for lines written for that very nickname and otherwise
 * takes the general stock. The personal table may have gaps, the general one may not, and together
 * they guarantee an answer for each name and occasion. Nothing is chosen at random here: the
 * caller receives the whole list of candidates and picks from it.
 */
import type { LineKind } from './cast.ts';

/**
 * Russian first, English second; the order is the only thing that distinguishes them.
 */
type Pair = readonly [ru: string, en: string];
/**
 * Partial lets a person have lines for some occasions only. BOBR, for instance, has none for win
 * or lose. An occasion without lines should be left out, not given an empty array, because an
 * empty array counts as found and would stop the fallback in linesOf.
 */
type Lines = Readonly<Partial<Record<LineKind, readonly Pair[]>>>;

/** What people type who only play with these bodies. Those whom one knows say what they always say. */
const known: Readonly<Record<string, Lines>> = {
  Mishka: {
    greet: [['мост левый!', 'left bridge!']],
    kill: [['извини! это за отвёртку', 'sorry! that was for the screwdriver']],
    death: [
      ['он за мной! а, это ты', 'he’s behind me! oh, it’s you'],
      ['я ещё не собрался', 'I wasn’t assembled yet'],
    ],
    chat: [
      ['ИДЕЯ. лифт, но вбок', 'IDEA. a lift, but sideways'],
      ['кто взял мою отвёртку', 'who took my screwdriver'],
    ],
    lose: [['3:47. традиция', '3:47. it’s a tradition']],
  },
  BOBR: {
    greet: [['хм', 'hm']],
    kill: [['сильно', 'strong']],
    death: [['стена предупреждала', 'the wall warned me']],
    chat: [
      ['она подозрительная', 'it looks suspicious'],
      ['прикрываю стену', 'covering the wall'],
    ],
  },
  Senya: {
    greet: [['привет! я до девяти', 'hi! I have until nine']],
    kill: [['ВАУ. это я??', 'WOW. was that me??']],
    death: [['а можно я сзади?', 'can I stand at the back?']],
    chat: [
      ['ой, мама идёт', 'uh, mum is coming'],
      ['какао остывает', 'my cocoa is getting cold'],
    ],
    lose: [['не говорите маме счёт', 'don’t tell my mum the score']],
  },
  Senyas_Mama: {
    greet: [['Добрый вечер, мальчики.', 'Good evening, boys.']],
    kill: [['Перезаряжаются за углом, а не на виду.', 'One reloads behind a corner, not in the open.']],
    death: [['Это было невежливо.', 'That was impolite.']],
    chat: [
      ['Не сутультесь.', 'Sit up straight.'],
      ['Кушать хотите?', 'Are you hungry?'],
    ],
    win: [['Всё. Девять часов.', "That’s it. Nine o'clock."]],
  },
  'SokoL[98]': {
    greet: [['я на балку', 'I’m off to the beam']],
    kill: [['ВСЕ бегут мимо. каждый раз', 'EVERYBODY runs past. every time']],
    death: [['это был другой SokoL, без скобок', 'that was the other SokoL, without brackets']],
    chat: [['налево, броня, балка, ждать. не говорите никому', 'left, armour, beam, wait. don’t tell anybody']],
  },
  'ARIADNA.L': {
    greet: [['Здравствуйте. Рассада подождёт.', 'Good day. The seedlings can wait.']],
    kill: [['Тридцать : четыре, голубчик.', 'Thirty to four, my dear.']],
    death: [['Очки протру.', 'Let me wipe my glasses.']],
    chat: [['В среду не могу, привозят землю.', 'Not on Wednesday, the soil is delivered.']],
  },
  Rinat_dvor: {
    greet: [['я только посмотреть', 'I’m only looking']],
    kill: [['ребята так рассказывали', 'that’s how the lads told it']],
    death: [['про это не рассказывали', 'they never told me about that']],
    chat: [['Клавдию видел. здоровались', 'I’ve met Klavdia. We say hello']],
  },
  Kilobyte_cat: {
    greet: [['ыыыыыыы', 'jjjjjjjj']],
    kill: [['мр', 'prr']],
    death: [['/////////////', '/////////////']],
    chat: [['йййййй9', 'qqqqqq9']],
  },
};

/**
 * Required removes the gaps that Lines allows, so a new LineKind fails type checking until it has
 * an entry here. That completeness is what lets linesOf promise a list without a further check.
 */
const strangers: Required<Lines> = {
  greet: [
    ['всем привет', 'hi all'],
    ['gl hf', 'gl hf'],
    ['ща порву', 'im on fire tonight'],
    ['а где тут рельса', 'where is the rail on this one'],
    ['вчера 40:3 кто видел?', 'yesterday 40:3 who saw it?'],
  ],
  kill: [
    ['ЕЕЕЕЕ', 'YEEEES'],
    ['сиди', 'sit'],
    ['следующий)', 'next :)'],
    ['я вообще в дверь целился', 'i was aiming at the door'],
    ['ИЗИ', 'EZ'],
  ],
  death: [
    ['ЛАГ', 'LAG'],
    ['ЧИТЕР!!! бан ему', 'CHEATER!!! ban him'],
    ['мышь в коврик упёрлась', 'ran out of mouse mat'],
    ['да ну тебя в баню с твоей рельсой', 'go boil your head, you and your rail'],
    ['красиво', 'nice one'],
    ['телефон взяли!!!', 'somebody PICKED UP THE PHONE'],
  ],
  chat: [
    ['кто на балке???', 'whos on the beam???'],
    ['мост ЛЕВЫЙ', 'LEFT bridge'],
    ['играй в пас нубяра', 'team game you numpty'],
    ['мне к первой паре, ещё одну и спать', 'lecture at eight, one more and bed'],
    ['Vixtra лучшая!!! Vixtra чемпион', 'Vixtra rules!!! Vixtra for the cup'],
    ['тихо брат спит', 'shh my brother sleeps'],
    ['в нашем клубе K. видели. говорят', 'they saw K. at our club. they say'],
  ],
  win: [
    ['gg', 'gg'],
    ['ААААА ПЕРВЫЙ РАЗ В ЖИЗНИ', 'AAAA FIRST TIME EVER'],
  ],
  lose: [
    ['gg', 'gg'],
    ['реванш. щас. не уходи', 'rematch. now. dont go'],
  ],
};

/**
 * The fallback works per occasion, not per person, and the two lists are never merged. Senya has a
 * lose line, so linesOf('Senya', 'lose') gives only that one; his win is absent, so he gets the
 * two general ones. Names must match to the letter: 'SokoL[98]' has lines of his own, while
 * 'SokoL' speaks like a stranger.
 */
export const linesOf = (name: string, about: LineKind): readonly Pair[] => known[name]?.[about] ?? strangers[about];
