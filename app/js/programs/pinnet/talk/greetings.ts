/*
 * Holds what the assistant says on arriving: the first introduction, the return after a short or
 * long absence, after hiding or being ended as a task, and on special days. Lines that would wear
 * thin are made with inTurn, which gives a function of the talk; the nodes choose among such
 * functions by tier and fill in values from the state. Many nodes lead on through the hub link or
 * by name, and askName and riddle live in the tables of chat.ts and games.ts. A separate function
 * offers English to those who may want it.
 */
import { counted } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { openVfsItem } from '#shell/start-menu/commands.ts';
import { i18n } from '#shell/texts.ts';
import type { PinnetTalk } from '../companions/talk.ts';
import { inTurn } from './in-turn.ts';
import { close, hubLink, type NodeTable, type TalkOption } from './nodes.ts';
import { dayText } from './state.ts';

/**
 * Keyed by what partOfDay() returns, so the keys must stay the same as its values.
 */
const hellos = { morning: 'Доброе утро!', day: 'Добрый день!', evening: 'Добрый вечер!', night: 'Доброй ночи!' };

/**
 * The first argument is the list's own key and the rest are its lines. Keep the keys distinct from
 * one another. These lines follow a hello in returning(), so they hold no greeting themselves.
 */
const again = inTurn(
  'again',
  'Orvane загружена, я тоже. Чем займёмся?',
  'Вентилятор проснулся первым, я вторым. Курсор ещё потягивается.',
  'Пока вы грузились, я протёр часы. Изнутри.',
  'Все значки на месте, я пересчитал. Один хотел выйти погулять. Отговорил.',
  'Диск крутится, лампочка моргает. Всё как у людей.',
);
/**
 * For the warm tier in returning(), again placed after the hello.
 */
const againWarm = inTurn(
  'again-warm',
  'Вы вернулись! А я как раз придумал новую загадку.',
  'Я вас по щелчку кнопки узнал. У вас он мягкий.',
  'Тут без вас такое было! Ничего. Но какое!',
  'Я занял вам место у экрана. Самое близкое.',
);
/**
 * For the friend tier, the closest of the four, in the same place after the hello.
 */
const againFriend = inTurn(
  'again-friend',
  'Мой любимый пользователь! Я держал для вас место на рабочем столе.',
  'Память проверили, 64 мегабайта. Вы почти во всех.',
  'Я выпрямился от радости. Потом согнулся обратно: работа.',
  'Скажите «раз-два», и начнём. Можно и без «раз».',
);

/**
 * Makes the greeting for someone who has been here before. A birthday comes first, whatever the
 * tier, so even a user he is cold to is congratulated. Otherwise the tier picks the line.
 */
function returning(talk: PinnetTalk): string {
  const hello = hellos[talk.partOfDay()];
  const { name, facts } = talk.state;
  // Leaves off the first five characters, the year and its dash in a text like 1999-11-02, and
  // compares the remaining 11-02, so the day comes round each year. The stored birthday has to be
  // in that short form. When none is stored, nothing matches.
  if (facts.birthday === dayText(new Date()).slice(5)) {
    // The comma belongs to the name and is put in only along with it: «С днём рождения, Катя!» or
    // plain «С днём рождения!». The name is escaped because it goes into a node text.
    return `С днём рождения${name ? `, ${escape(name)}` : ''}! Вы говорили, а я записал. Торт 16×16 уже на столе, рабочем.`;
  }
  // Only the cold line goes without the hello for the time of day. The keys are the tiers, so a
  // new tier needs an entry here or the greeting would be undefined.
  return {
    cold: 'А, это вы. Здравствуйте. Скажите, если понадобится помощь. Если вообще понадобится.',
    neutral: `${hello} ${again(talk)}`,
    warm: `${hello} ${againWarm(talk)}`,
    friend: `${hello} ${againFriend(talk)}`,
  }[talk.tier()];
}

/**
 * Complete greetings, unlike the lists above: greetNight puts no hello before them.
 */
const night = inTurn(
  'night',
  'Доброй ночи! Все нормальные программы спят, а мы с вами работаем. Если модем зазвонит без четверти четыре, это не ко мне.',
  'Доброй ночи. Монитор светит в потолок, и там сейчас тоже рабочий стол. Большой и пустой.',
  'Ночь. Клавиши стучат громче, чем днём. Я подложил под них тишину.',
);
/**
 * Takes the place of the list above for the friend tier alone; the warm tier still hears the
 * ordinary night lines.
 */
const nightWithFriend = inTurn(
  'night-friend',
  'Доброй ночи! Не спите? Я тоже. Давайте не спать вместе, только тихо: кот на мониторе уже видит третий сон.',
  'Доброй ночи! Так и знал, что вы заглянете. Оставил вам место и половину тишины.',
  'Ночная смена в сборе: вы, я и курсор. Курсор, правда, моргает. Скоро уснёт.',
);
/**
 * For a return after a short time out of sight, in any tier but cold.
 */
const back = inTurn(
  'back',
  'Я снова с вами! Готов помогать в любое время.',
  'Вылетел! Чуть не зацепился за динамик. Что делаем?',
  'Тут. Волосы растрепались? А, да. Волос нет.',
  'Звали? Даже если нет, я уже долетел.',
  'С прибытием меня! Посадка мягкая, листок не пострадал.',
);
/**
 * The cold counterpart, kept under its own key so that the two lists do not share one.
 */
const backCold = inTurn('back-cold', 'Да? Я слушаю.', 'Вышел. По служебной необходимости.', 'Здесь.');
/**
 * Second half of the greeting after a long absence. It follows the count of days, so each line has
 * to make sense after «Вас не было 5 дней!».
 */
const meanwhile = inTurn(
  'meanwhile',
  'Я поливал цветы на обоях. Некоторые прижились.',
  'Я перечитал все файлы справки. Убийца там дворецкий, но не уверен.',
  'Часы без вас шли медленнее, я им уже делал замечание.',
  'Пыль на экране сложилась в слово «привет». Это была не пыль, это был я.',
);

/** The machine starts in Russian, whoever sits at it. */
const mayWantEnglish = () =>
  i18n.getLanguage() === 'ru' && !i18n.isChosen() && !/^(ru|uk|be|kk)\b/.test(navigator.language);
/**
 * Written in English on purpose, as it is meant for someone who may not read the Russian around
 * it.
 */
const inEnglish: TalkOption = {
  text: '• In English, please',
  run: (talk) => {
    // The language is switched before the introduction is played again, so the second telling
    // already runs under the new setting.
    i18n.setLanguage('en');
    talk.play('intro', 0);
  },
};
/**
 * Gives a list of one or none, so it can be joined to other options without a test. A browser set
 * to en-US gets the offer as long as the system is in Russian and no language has been chosen;
 * ru-RU or uk-UA does not. It is a function because the answer changes once a language is picked.
 */
export const languageOffer = (): readonly TalkOption[] => (mayWantEnglish() ? [inEnglish] : []);

/**
 * The keys are the names by which options and talk.play() reach a node, as with intro above.
 * Renaming one means changing those strings as well.
 */
export const greetings: NodeTable = {
  intro: {
    text: 'Здравствуйте! Я <strong>Pinnet</strong>, ваш помощник. Раньше я скреплял бумаги, теперь держу рабочий стол. Умею подсказывать, писать письма и не мешать. Последнему ещё учусь.',
    anim: 'greet',
    options: [
      { text: '• Очень приятно!', to: 'introNice', affinity: 1 },
      { text: '• С чего начать?', to: 'introStart' },
      { text: '• А что вы умеете?', to: 'introSkills' },
      { text: '• Спасибо, я сам', to: 'introAlone' },
    ],
  },
  introNice: {
    text: 'И мне! Рот у меня нарисован ручкой, но улыбка настоящая. Щёлкните по мне, когда захотите поговорить.',
    mood: '😊',
    options: [{ text: '• А меня зовут...', to: 'askName', affinity: 1 }, close('Договорились')],
  },
  introStart: {
    text: 'До вас здесь жили Алексей, Катя и кот Байт. Они оставили вам записку (я держал, пока сохла) и диск журнала в дисководе. А где заканчивается телефонный провод, начинается Интернет.',
    mood: '💡',
    options: [
      {
        text: '▶ Прочитать записку',
        // The path starts at the desktop here, not at My Computer as on the drive. The option has
        // both a run and an affinity, so opening the note also counts in his favour.
        run: () => openVfsItem(['Desktop'], 'Прочти меня.txt'),
        affinity: 1,
      },
      { text: '▶ Посмотреть диск', run: () => window.programs.findProgram('playmoor')?.open() },
      { text: '▶ В Интернет', run: () => window.appVoyant?.open() },
      close('Осмотрюсь сам'),
    ],
  },
  introSkills: {
    text: 'Отвечаю на вопросы, загадываю загадки, прячу игры от начальника и помню всё, что вы не сохранили. Щёлкните по мне в любую минуту. А правой кнопкой меня можно причесать и переставить.',
    mood: '💡',
    options: [hubLink, close('Буду знать')],
  },
  introAlone: {
    text: 'Уважаю. Я постою тут, у часов. Если стану мешать, возьмите меня мышью и переставьте. Я лёгкий.',
    mood: '👌',
  },

  greetReturning: {
    text: returning,
    // Depends on the tier at the time of showing. In the cold tier the middle option offers peace,
    // worth 2 points of affinity, and in the others it is a riddle.
    options: (talk) => [
      hubLink,
      talk.tier() === 'cold'
        ? { text: '• Давайте мириться', to: 'peace', affinity: 2 }
        : { text: '• Загадку!', to: 'riddle' },
      close('Работаем'),
    ],
  },
  greetNight: {
    // The brackets choose the function first, and only the chosen one is then called with the
    // talk. Without them a friend would get the function itself instead of a line.
    text: (talk) => (talk.tier() === 'friend' ? nightWithFriend : night)(talk),
    mood: '🌙',
    options: [hubLink, { text: '• Я ненадолго', to: 'notLong' }],
  },
  notLong: {
    text: 'Все так говорят. Потом светает. Сохраняйтесь почаще, ночью ошибки подкрадываются в носках.',
    mood: '🌙',
  },
  greetLong: {
    // The word forms follow Russian counting: 1 день, 2 дня, 5 дней. The count comes from the
    // state, so gapDays must be set before this greeting is shown.
    text: (talk) => `Вас не было ${counted(talk.state.gapDays, 'день', 'дня', 'дней')}! ${meanwhile(talk)}`,
    mood: '😀',
    anim: 'wave',
    options: [{ text: '• Я скучал', to: 'missedYou', affinity: 1 }, hubLink, close('Были дела')],
  },
  missedYou: { text: 'Я сейчас разогнусь от радости. Нет, стойте, мне нельзя, я на этом держусь.', mood: '😊' },
  greetArc: {
    // Up to arc 5 he hints at something on his mind, and from arc 6 on he speaks of news. Both
    // wordings lead to the same tellStory(), which decides what is told.
    text: ({ state }) =>
      state.arc < 6
        ? 'Хорошо, что вы пришли. Есть разговор. Не по работе.'
        : 'У меня новости. Сядьте. Хотя вы, наверное, и так сидите.',
    mood: '💬',
    options: [
      { text: '▶ Рассказывайте', run: (talk) => talk.tellStory() },
      { text: '• Чуть позже', to: 'storyLater' },
    ],
  },
  storyLater: { text: 'Конечно. Я никуда не денусь. Щёлкните по мне, я напомню, на чём не остановился.', mood: '👌' },

  backShort: {
    // Chosen and then called, as in greetNight, but here it is the cold tier that has a list of
    // its own.
    text: (talk) => (talk.tier() === 'cold' ? backCold : back)(talk),
    options: [hubLink, close('Просто стойте рядом')],
  },
  backLong: {
    // Exactly 30 minutes already counts as long, and 29 does not. The shortened «мин.» fits any
    // number, so no word forms are needed.
    text: ({ state }) =>
      state.hiddenMinutes >= 30
        ? `Я прятался ${state.hiddenMinutes} мин.! Успел пересчитать все пиксели в трее. Их 16×16. Проверял трижды.`
        : `Я прятался ${state.hiddenMinutes} мин. Ничего страшного! Я там подружился с громкостью.`,
    options: [hubLink, close('С возвращением')],
  },
  backFromTessary: {
    text: 'Я прямо из <strong>Тессария</strong>. Это дом отдыха для выключенных помощников. Четырёхразовое обновление, вид на Корзину, тишина. На второй день я начал подсказывать соседям, и меня попросили.',
    mood: '☀️',
    options: [
      { text: '• Оставайтесь насовсем', run: (talk) => talk.stay(), affinity: 1 },
      close('Я только на минутку'),
    ],
  },
  backFromAutostart: {
    text: 'Вы сняли галочку «Показывать помощника», но позвали меня сами. Это приятнее, чем автозагрузка. Хотите, верну галочку на место?',
    mood: '😊',
    options: [{ text: '• Верните', run: (talk) => talk.stay(), affinity: 1 }, close('Не надо, я позову')],
  },
  staying: { text: 'Галочка стоит. Я тоже. Теперь мы оба включены.', mood: '✅' },

  killedOnce: {
    text: 'Меня сняли с задачи. Прямо посреди моргания. Я не обижаюсь, просто теперь моргаю быстрее.',
    mood: '😬',
    options: [{ text: '• Это вышло случайно', to: 'killedSorry', affinity: 1 }, close('Бывает')],
  },
  killedAgain: {
    text: 'Вы опять меня сняли. Знаете, я ведь исчезаю и по-хорошему: правая кнопка, «Спрятаться». И в списке задач тогда порядок.',
    mood: '😒',
    options: [{ text: '• Простите', to: 'killedSorry', affinity: 1 }, close('Учту')],
  },
  killedOften: {
    // With || a count of 0 also falls back to 3, so the sentence never speaks of a zeroth time. A
    // count of 5 reads «5-й раз».
    text: ({ state }) =>
      `Меня снимают с задачи уже в ${state.kills || 3}-й раз. Если я правда мешаю, в «Параметрах помощника» есть галочка «Показывать помощника». Её можно снять. Это не так... резко.`,
    mood: '😢',
    options: [
      { text: '• Открыть «Параметры помощника»', run: () => window.pinnetOptions?.openDialog('options') },
      { text: '• Больше не буду', to: 'killedSorry', affinity: 1 },
      close('Ясно'),
    ],
  },
  killedSorry: { text: 'Забыто. То есть сохранено, но в папку «Забыто».', mood: '😊' },

  regTamper: {
    // The fallback is applied before escaping, so an empty name still gives a full sentence. The
    // name is escaped because it is set between strong tags.
    text: ({ tamperFile }) =>
      `Кто-то вписал в реестр <strong>${escape(tamperFile || 'WOOFIN.ACS')}</strong> вместо меня. Без компакт-диска Deskwell 97 другой помощник не запустится, так что я вернул PINNET.ACT на место. Хорошая попытка!`,
    mood: '🤫',
    options: [close('Не понимаю, о чём вы'), { text: '• Это был эксперимент', to: 'tamperScience' }],
  },
  tamperScience: { text: 'Наука требует жертв. В следующий раз пусть это будет обои.', mood: '😀' },

  dayBirthday: {
    text: 'Сегодня мой день рождения! Мне ровно один релиз. Тортик вышел 16×16, зато каждому достанется по пикселю.',
    mood: '🎂',
    anim: 'congratulate',
    options: [
      { text: '• Поздравляю!', to: 'birthdayThanks', affinity: 2 },
      { text: '• Сколько вам в скрепочных?', to: 'birthdayAge' },
    ],
  },
  birthdayThanks: { text: 'Спасибо! Желание загадал. Не скажу какое, но оно связано с Ctrl+S.', mood: '😊' },
  birthdayAge: { text: 'Один год за десять сгибаний. Значит, по рабочим дням я уже пенсионер.', mood: '🎂' },
  dayOrvane: {
    text: 'С днём Orvane! В этот день наша система вышла в свет. Свет моргнул, но устоял.',
    mood: '🎉',
    anim: 'congratulate',
    options: [{ text: '• Ура!', to: 'cheers', affinity: 1 }, hubLink],
  },
  dayNewYear: {
    // A function, so the date is read when the greeting is shown and not when the page loads,
    // which matters around midnight. Months count from 0: in January he has already checked the
    // calendar, and on 31 December, month 11, the check is still to come.
    text: () =>
      new Date().getMonth() === 0
        ? 'С Новым годом! Пусть всё, что не сохранилось, найдётся, а всё, что зависло, отвиснет. Календарь я проверил сразу после полуночи. Это не 1900-й.'
        : 'С Новым годом! Пусть всё, что не сохранилось, найдётся, а всё, что зависло, отвиснет. В полночь проверим, не наступил ли случайно 1900-й.',
    mood: '🎄',
    anim: 'congratulate',
    options: [{ text: '• И вас с Новым годом!', to: 'cheers', affinity: 2 }, close('С Новым годом')],
  },
  cheers: { text: 'Дзынь! Это я чокнулся о рамку окна.', mood: '🎉', anim: 'congratulate' },
  dayAprilFools: {
    text: 'Внимание! Обнаружена ошибка: на компьютере работает слишком весёлый пользователь. Исправить?',
    mood: '⚠️',
    options: [
      { text: '• Да', to: 'aprilYes' },
      { text: '• Нет', to: 'aprilNo' },
      { text: '• Отмена', to: 'aprilNo', affinity: 1 },
    ],
  },
  aprilYes: { text: 'Исправление не удалось: чувство юмора защищено от записи. С первым апреля!', mood: '😂' },
  aprilNo: { text: 'Правильно. С первым апреля! Кстати, у вас вся спина белая. У меня тоже, я на бумаге.', mood: '😂' },
  dayProgrammer: {
    text: 'Сегодня 256-й день года, а значит, байт полон! Поздравляю всех, у кого точка с запятой стоит там, где надо.',
    mood: '💻',
    options: [{ text: '• Спасибо;', to: 'semicolon', affinity: 1 }, close('Я не программист')],
  },
  semicolon: { text: 'Компилируется. Без предупреждений. Я растроган.', mood: '😊' },

  peace: {
    text: 'Давайте. Мизинца у меня нет, но есть загогулина. Вот, держитесь за неё. Мир!',
    mood: '😊',
    anim: 'wave',
    options: [hubLink, close('Мир')],
  },
};
