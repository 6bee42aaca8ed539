/*
 * Finds an answer to a message in what the assistant can say by itself. `listen` must come first
 * for each message; then `answer` tries games, names, sums, short replies to the last subject and
 * finally all subjects, and `shrug` serves when nothing has fitted. The last subject, the running
 * games and the latest messages live in the object, while name and facts go into the state of the
 * talk and are saved there.
 */
import { inOtherLayout } from '#lib/keyboard-layout.ts';
import { nameIn } from '#lib/talk.ts';
import type { PinnetTalk } from '../companions/talk.ts';
import { normalize } from '../help/words.ts';
import { nextLine } from '../talk/in-turn.ts';
import { dayText } from '../talk/state.ts';
import { CitiesGame } from './cities.ts';
import { type Heard, hear } from './hearing.ts';
import type { Line, Subject } from './subject.ts';
import { aboutPinnet } from './subjects/about-pinnet.ts';
import { aboutUser } from './subjects/about-user.ts';
import { comfort } from './subjects/comfort.ts';
import { deeds } from './subjects/deeds.ts';
import { events } from './subjects/events.ts';
import { manners } from './subjects/manners.ts';
import { opinions } from './subjects/opinions.ts';
import { people } from './subjects/people.ts';
import { rituals } from './subjects/rituals.ts';
import { stories, world } from './subjects/world.ts';
import { inDigits, sumIn } from './sums.ts';
import { kinds } from './unknown.ts';

/** Plain text, and what goes with it. */
export interface Reply extends Pick<Subject, 'mood' | 'anim' | 'options' | 'act' | 'ends'> {
  text: string;
  /** It asked for something that the assistant does not know. */
  isQuestion?: boolean;
  /** A game ends with it. */
  isOver?: boolean;
}

/**
 * The order decides between subjects of equal weight, since sorting keeps it: comfort comes before
 * everything else.
 */
export const subjects: readonly Subject[] = [
  ...comfort,
  ...manners,
  ...aboutPinnet,
  ...aboutUser,
  ...events,
  ...world,
  ...deeds,
  ...opinions,
  ...people,
  ...rituals,
];

/**
 * These patterns must match the whole normalized message, so that «да» is a reply but a longer
 * sentence beginning with it is not.
 */
const yes = /^(да|ага|угу|конечно|хочу|давай|давайте|ну да|yes|очень|еще как|можно)$/;
const no = /^(нет|не|неа|не хочу|не надо|no|нисколько|не очень|потом)$/;
const more =
  /^(а |и |давай |расскажи )?(еще|дальше|продолжай|продолжайте|еще раз|еще один|еще одну|и что)( (анекдот|сказку|стих|шутку|историю|одну|один))?$/;

/**
 * This is also how far back a repetition is noticed.
 */
const remembered = 8;
const longestFact = 60;

/** Understands what is written to it and answers in its own words; what it hears, it remembers. */
export class FreeTalk {
  /** What was written last, the latest at the end. */
  readonly lastWords: string[] = [];
  /** Since it has forgiven the last one. */
  insults = 0;
  /** The number that is to be guessed. */
  secretNumber = 0;
  private readonly talk: PinnetTalk;
  /**
   * The subject spoken of last, to which «да», «нет» or «ещё» refers. It is forgotten once such a
   * yes or no has been answered, or after a shrug.
   */
  private last: Subject | undefined;
  private cities: CitiesGame | undefined;

  constructor(talk: PinnetTalk) {
    this.talk = talk;
  }

  /** Begins with each message; the answers refer to what was said before. */
  listen(message: string): void {
    this.lastWords.push(message);
    if (this.lastWords.length > remembered) this.lastWords.shift();
  }

  /** An answer to small talk; nothing when the message is about something else, which the help may know. */
  answer(message: string, isHelpAtHand = false): Reply | undefined {
    // The first step that answers ends the search, and the order matters because the steps change
    // things: a number during guessing is a guess, and a message that reaches the cities without
    // being a move ends that game. The other keyboard layout is tried last, and only for a message
    // without Russian letters, such as «ghbdtn».
    const said = normalize(message);
    const reply =
      this.guess(said) ??
      this.nextCity(message) ??
      this.nameGiven(message) ??
      this.sum(message) ??
      this.followUp(said) ??
      this.bySubject(message, isHelpAtHand) ??
      (/[а-я]/i.test(message) ? undefined : this.bySubject(inOtherLayout(message), isHelpAtHand));
    return reply && this.noticeRepetition(said, reply);
  }

  /** Something in any case. */
  shrug(message: string): Reply {
    // Taken and cleared at once, so a question waits for one message only.
    const { last } = this;
    this.last = undefined;
    const words = normalize(message).split(' ').filter(Boolean);
    // The first kind that fits is used, and the last one in the list when none does.
    const kind = kinds.find(({ fits }) => fits(message, words)) ?? kinds.at(-1)!;
    const isAnswer = words.length > 0 && !kind.isQuestion && !message.includes('?');
    // After a question that accepts anything, a message that is no question itself counts as the
    // reply. If the subject waits for a fact, the message is kept as it was written.
    if (last?.any && isAnswer) {
      if (last.waitsFor) this.keepFact(last.waitsFor, message);
      return { text: last.any, mood: last.mood };
    }
    const reply = {
      text: this.next(`any:${kind.id}`, kind.says, message),
      mood: kind.mood,
      isQuestion: kind.isQuestion,
    };
    return this.noticeRepetition(normalize(message), reply);
  }

  /** The best subject answers; a greeting that stands before something else is returned in passing. */
  private bySubject(message: string, isHelpAtHand: boolean): Reply | undefined {
    const fitting = subjects
      .map((subject) => ({ subject, heard: hear(subject.hears, message) }))
      .filter((each): each is { subject: Subject; heard: Heard } => each.heard !== undefined)
      .sort((one, other) => other.heard.weight - one.heard.weight);
    // With help at hand, subjects that are brief or that yield stand back, and if no others fit
    // the help gets the message. Otherwise a brief one is chosen only when it is all there is.
    const chosen = isHelpAtHand
      ? fitting.find(({ subject }) => !subject.brief && !subject.yields)
      : (fitting.find(({ subject }) => !subject.brief) ?? fitting[0]);
    if (!chosen) return undefined;
    // In «Привет! Как дела?» the greeting is the brief subject, and its words are set before the
    // answer to the question.
    const polite = fitting.find(({ subject }) => subject.brief && subject !== chosen.subject)?.subject.brief;
    const reply = this.say(chosen.subject, chosen.heard.rest);
    return { ...reply, text: polite ? `${polite} ${reply.text}` : reply.text };
  }

  private say(subject: Subject, rest = ''): Reply {
    const { talk } = this;
    const { id, says, mood, anim, options, act, keeps, affinity, hurts, asks, ends } = subject;
    // Stored before the line is chosen, so a line that looks up the fact finds the new one.
    if (keeps && rest) this.keepFact(keeps, rest);
    // Only counted here; `converse` looks at the count after the answer has been spoken.
    if (hurts) this.insults++;
    if (affinity) talk.adjustAffinity(affinity);
    this.last = subject;
    return { text: this.next(`said:${id}`, says, rest), mood, anim, options, act, ends, isQuestion: asks };
  }

  /** The next line that has not been said; after the last one, the first again. */
  private next(key: string, lines: readonly Line[], rest: string): string {
    const { talk } = this;
    // Each key has its own turn. A line may be a function, which then receives the talk, the rest
    // of the message and this object.
    const line = nextLine(talk, key, lines);
    return typeof line === 'function' ? line(talk, rest, this) : line;
  }

  // ── What it remembers ──

  keepFact(name: string, fact: string): void {
    // Cut to 60 characters; a new fact replaces the older one of the same name.
    this.talk.state.facts[name] = fact.slice(0, longestFact);
    this.talk.saveState();
  }

  keepBirthday(): void {
    // The day kept is the one on which this is called.
    this.keepFact('birthday', dayText(new Date()).slice(5));
  }

  /** Everything it knows of the user, as one answer. */
  recollection(): string {
    // Facts that are missing fall out of the list, the others keep this order. The place is stored
    // with its preposition, as in «в Самаре», and so fits straight into the sentence.
    const { name, facts, visits } = this.talk.state;
    const known = [
      name && `вас зовут ${name}`,
      facts.loves && `вы любите ${facts.loves}`,
      facts.likes && `вам нравится ${facts.likes}`,
      facts.dislikes && `при слове «${facts.dislikes}» вы хмуритесь`,
      facts.pet && `дома вас ждёт ${facts.pet.charAt(0).toUpperCase()}${facts.pet.slice(1)}`,
      facts.home && `вы живёте ${facts.home}`,
      facts.birthday && 'я знаю, когда у вас день рождения',
    ].filter(Boolean);
    return known.length
      ? `Конечно! На листке записано: ${known.join(', ')}.`
      : `Помню ваш почерк: вы щёлкаете дважды и с надеждой. Видимся уже в ${visits}-й раз. Расскажите о себе, я запишу.`;
  }

  forgive(): void {
    // Without this, insults from before the apology would count towards the next sulking.
    this.insults = 0;
    this.talk.stopSulking();
  }

  // ── What only makes sense after what was said before ──

  private followUp(said: string): Reply | undefined {
    const { last } = this;
    // This can be asked again and again, since `say` sets the last subject anew; with nothing said
    // before, a story is told.
    if (more.test(said)) return this.say(last ?? stories);
    if (!last) return undefined;
    const text = yes.test(said) ? last.yes : no.test(said) ? last.no : undefined;
    // When the subject has no line for yes or no, it is kept, and a later step may still use it.
    if (!text) return undefined;
    this.last = undefined;
    return { text, mood: last.mood };
  }

  private nameGiven(message: string): Reply | undefined {
    const name = nameIn(message);
    if (name) {
      // Compared before the name is overwritten, or every name would seem known.
      const isKnown = this.talk.state.name === name;
      this.talk.state.name = name;
      this.talk.saveState();
      return {
        text: isKnown
          ? `${name}, я помню! Первая строчка, жирным.`
          : `${name}! Записал на первой строчке. Рад знакомству.`,
        mood: '😊',
        anim: 'writing',
      };
    }
    if (!/как (меня зовут|мое имя)|кто я$/.test(normalize(message))) return undefined;
    const known = this.talk.state.name;
    return known
      ? { text: `${known}. Я же на первой строчке записал.`, mood: '😊' }
      : { text: 'Вы ещё не говорили. Напишите «меня зовут...», и я запомню.', mood: '📝' };
  }

  private sum(message: string): Reply | undefined {
    const value = sumIn(message);
    // Undefined means that there was no sum, while 0 is a proper result, so a plain test for truth
    // would not do.
    if (value === undefined) return undefined;
    // In JavaScript 1 / 0 gives Infinity and 0 / 0 gives NaN; neither is finite, and both get the
    // answer about zero.
    const text = Number.isFinite(value)
      ? this.next('said:sum', sums, inDigits(value))
      : 'На ноль делить нельзя. Я однажды попробовал, меня потом разгибали всем отделом.';
    return { text, mood: '💡', anim: 'think' };
  }

  private guess(said: string): Reply | undefined {
    // Zero means that nothing is to be guessed.
    const secret = this.secretNumber;
    if (secret && /^(сдаюсь|не знаю|сдаемся|хватит|скажи|говори)$/.test(said)) {
      this.secretNumber = 0;
      return { text: `Это было ${secret}. Оно просило передать, что вы были близко.`, mood: '🎲' };
    }
    // Anything but digits is left to the other steps, and the number stays: unlike the cities,
    // this game survives a change of subject.
    if (!secret || !/^\d+$/.test(said)) return undefined;
    const number = Number(said);
    // With 7 as the secret, 3 is answered with «Больше» and 9 with «Меньше»; each way has its own
    // turn of lines.
    if (number !== secret) {
      const way = number < secret ? 'Больше' : 'Меньше';
      return {
        text: this.next(
          `said:${way}`,
          [`${way}!`, `${way}. Тепло, но ещё в варежках.`, `${way}, ${way.toLowerCase()}!`],
          '',
        ),
        mood: '🎲',
      };
    }
    // From here on a number is an ordinary message again.
    this.secretNumber = 0;
    return {
      text: `${secret}! Вот, смотрите, на листке так и написано. Вы подглядывали?`,
      mood: '🏆',
      anim: 'congratulate',
    };
  }

  playCities(): string {
    // A game still running is replaced, with its used names.
    this.cities = new CitiesGame();
    return this.cities.begin();
  }

  private nextCity(message: string): Reply | undefined {
    const reply = this.cities?.answer(message);
    // Covers three endings: giving up, talk of something else and a won game. A wrong letter or a
    // repeated city comes back as an ordinary reply and the game goes on.
    if (typeof reply !== 'object' || reply.isOver) this.cities = undefined;
    return reply === 'over' ? { text: 'Хорошо, привал. Хорошо покатались, я даже укачался.', mood: '🌐' } : reply;
  }

  /** Whoever says the same three times, is told so. */
  private noticeRepetition(said: string, reply: Reply): Reply {
    // The message has already been listened to, so it counts itself. Messages are compared in
    // normalized form, and only among the last eight.
    const times = this.lastWords.filter((text) => normalize(text) === said).length;
    // Exactly three, so the fourth time is answered normally. The remark replaces the whole reply
    // with its choices and its action, but what `say` has already counted or stored remains.
    return times === 3 ? { text: this.next('said:again', repeated, said), mood: '😀' } : reply;
  }
}

/**
 * The result arrives as the rest of the message, already written in digits: for 7 times 8 each
 * line begins or continues with 56.
 */
const sums: readonly Line[] = [
  (_talk, value) => `${value}. Проверил на скрепках, сошлось.`,
  (_talk, value) => `Будет ${value}. Калькулятор сказал то же самое, но без души.`,
  (_talk, value) => `${value}! Люблю, когда есть правильный ответ.`,
];

/**
 * These take turns under a key of their own, whatever was repeated.
 */
const repeated: readonly Line[] = [
  'Вы это уже говорили. Трижды. Я начинаю думать, что это пароль.',
  'Знаете, с третьего раза мне даже понравилось.',
  'Пластинку заело или это проверка памяти? Память на месте.',
];
