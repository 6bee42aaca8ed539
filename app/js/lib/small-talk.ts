import { keywords, type TalkMemory, type Topic } from './talk.ts';

/** What everybody is asked sooner or later, by the words in which it is asked: in Russian, and in English. */
const asked = {
  greeting: [
    'привет, здаров, здоров, здравств, =хай, ку-ку, добрый, доброе, доброй',
    '=hello, =hi, =hey, good evening, good morning',
  ],
  how: [
    'как дела, как ты?, как вы?, как жизнь, как сам, как настроение',
    'how are you, how is it going, how do you do',
  ],
  thanks: ['спасибо, спасиб, =спс', '=thanks, thank'],
  bye: ['=пока, спокойной, до завтра, до свидан, до встреч, =бай', '=bye, goodbye, good night, see you'],
  who: [
    'ты кто, кто ты, кто это, вы кто, кто вы, расскажи о себе, расскажи про себя, расскажите о себе',
    'who are you, who is this, about yourself',
  ],
  age: ['сколько тебе лет, сколько вам лет, твой возраст, ваш возраст', 'how old, your age'],
  where: [
    'где ты живе, где живе, где вы живе, откуда ты, ты откуда, вы откуда, откуда вы, из какого города',
    'where are you, where do you live, are you from',
  ],
  doing: ['делаешь, делаете, чем занят, чем занимае', 'are you doing, are you up to'],
  music: ['музык, =песня, =песни, =песню, слушаешь, слушаете', 'music, =song'],
  film: ['фильм, =кино, сериал', 'movie, =film'],
  book: ['книг, читаешь, читаете', '=book, =books, reading'],
  drink: ['=чай, =чая, =чаю, =чаем, =кофе', '=tea, coffee'],
  trouble: ['тормозит, не работает, сломал, завис, ошибк, глюч', 'broken, does not work, crashed'],
  computer: ['монитор, =компьютер, =комп, =компа, принтер, купил', 'computer, monitor'],
  weather: ['погод, =снег, =снега, дожд, мороз, холодно', 'weather, =snow, =rain, =cold'],
  holiday: ['новый год, новым год, праздник, =елка, =елку, подаро, подари', 'new year, christmas, holiday'],
  joke: ['анекдот, пошути, рассмеши, шутк', '=joke, funny'],
  advice: ['посовет, что делать, как быть, дай совет', 'advice, what should i do, what to do'],
  love: ['влюб, любовь, любви', '=love, in love'],
  real: ['=бот, =бота, робот, настоящ, ты живой, ты живая, вы живой', 'are you real, =robot, =bot'],
  rude: ['дурак, =дура, идиот, тупой, тупая, отстань, заткнись', 'stupid, idiot, shut up'],
  sorry: ['=прости, извини', '=sorry'],
  laugh: ['хаха, ахах, =лол, хехе, хихи, смешно, =ржу', 'haha, =lol'],
  sad: ['грустн, =плохо, =тоска, тоскливо, одинок, =устал, =устала', '=sad, lonely, =tired'],
  favourite: ['любимый, любимая, любимое, любимые', 'favourite, favorite'],
  news: ['что нового, какие новости, что случилось, как прошел день', 'what is new, any news'],
  remember: ['помнишь, помните, узнаешь, узнаете, узнал меня, узнала меня', 'remember me'],
  time: ['который час, сколько времени, сколько время', 'what time'],
  bored: ['скучно, скука, нечем заняться', '=bored, boring'],
  dream: ['мечта, мечту, мечтаешь, мечтаете', '=dream'],
  food: ['готовить, готовишь, готовите, =ужин, =обед, =есть хочу, голод', 'cook, hungry, dinner'],
  good: ['=ура, =сдал, =сдала, пятерк, получилось, победил, выиграл', '=hooray, =won, i passed'],
  story: ['расскажи, расскажите, поговор', 'tell me'],
  why: ['=почему, =зачем, =отчего', '=why'],
  // For those whose own language is Russian.
  hi: ['=hello, =hi, =hey', ''],
  howAreYou: ['how are you, how is it going, how do you do', ''],
  goodbye: ['=bye, goodbye, good night, see you', ''],
} as const satisfies Record<string, readonly [russian: string, english: string]>;

export type Subject = keyof typeof asked;
export type Answers = Partial<Record<Subject, string | readonly string[]>>;

/** Said again whenever it is asked: it does not change. */
const lasting = new Set<string>('how bye who age where favourite remember time hi howAreYou goodbye'.split(' '));

export interface SmallTopic extends Topic {
  lasting?: boolean | undefined;
}

export const wordsOf = (subject: Subject, language: 0 | 1 = 0): string => asked[subject][language];

/** Somebody's answers as subjects of a talk. */
export const topicsAbout = (answers: Answers, language: 0 | 1 = 0): SmallTopic[] =>
  (Object.keys(asked) as Subject[]).flatMap((subject) => {
    const say = answers[subject];
    const words = wordsOf(subject, language);
    return say && words ? [{ k: keywords(words), say: [say].flat(), lasting: lasting.has(subject) }] : [];
  });

export const isQuestion = (text: string): boolean =>
  /\?|^(?:что|как|где|когда|кто|куда|сколько|какой|какая|какие|чей|а ты|а вы)(?![а-яё])[^.!]*$/i.test(text);

export const isEnglish = (text: string): boolean =>
  /[a-z]{2}/i.test(text) && !/[а-яё]/i.test(text) && !/https?:/i.test(text);

/** The texts one after the other, and again from the first. */
export function cycled(texts: readonly string[], memory: TalkMemory, key: string): string {
  const times = memory.told[key] ?? 0;
  memory.told[key] = times + 1;
  return texts[times % texts.length] ?? '';
}
