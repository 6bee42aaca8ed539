/*
 * Supplies the assistant's remarks about programs as a table from window id prefixes to a mood, a
 * text and, for some, buttons and an onShow hook. The games share one builder, which adds the same
 * pair of buttons and a desk sign that lasts as long as the remark. The other entries are written
 * out, and their buttons reach other parts of the desktop through window with optional chaining,
 * so a part that is absent makes the button do nothing. The table sits inside a function and is
 * built anew on each call.
 */
import type { Reaction } from '../../../shell/neighbours/pinnet.ts';
import { appPinnet } from '../pinnet.ts';

/** What goes with a game: the way out when somebody comes in, and the excuse for now. */
const bossKeyOffer = (busy: string) => [
  { text: '🚨 Шеф идет! (Прикрыть Cellwright)', action: () => appPinnet.triggerBossKey() },
  { text: busy, action: () => appPinnet.setAccessory('boss-sign', false) },
];

/**
 * Builds the whole reaction of a game from its remark and the label of its excuse button. The sign
 * put up by onShow comes down in one of two ways: through that button, or when the balloon is free
 * again. Taking it down twice asks for the same state, so the two ways need not know of each
 * other.
 */
const game = (text: string, busy: string): Reaction => ({
  mood: '🎮',
  text,
  actions: bossKeyOffer(busy),
  // The sign goes up before the wait is set. In the other order, a callback that ran at once would
  // take down nothing, and the sign would then stay up after the remark.
  onShow: () => {
    appPinnet.setAccessory('boss-sign', true);
    appPinnet.whenBalloonFree(() => appPinnet.setAccessory('boss-sign', false));
  },
});

const oneMoreSheep = () => {
  // Each link of the chain is optional: without appFleecy, or without the method, the call is
  // skipped and the remark below is still spoken.
  window.appFleecy?.spawnSheep?.();
  window.appFleecy?.playSound?.('baa');
  appPinnet.speak(
    'Бе-е! Ещё одна спрыгнула с верхней кромки экрана. Главное, чтобы они не начали жевать ярлыки.',
    [],
    '🐑',
    7000,
  );
};

/** What it says of programs, by the beginning of their windows' ids; the sheep have no window. */
export const getAppReactions = (): Readonly<Record<string, Reaction>> => ({
  fleecy: {
    mood: '🐑',
    text: 'Тихо. Ко мне идёт овца. Стою ровно, делаю вид, что я забор. ...Кажется, она мне верит.',
    actions: [{ text: '• Пустить ещё одну', action: oneMoreSheep }, { text: '• Одной хватит' }],
  },
  app_minesweeper: game(
    'Сапёр! Совет от скрепки: не наступайте на мины. Понимаю, что легко говорить, когда нет ног.',
    '• Я проверяю поля документа',
  ),
  app_solitaire: game(
    'Косынка. Самая серьёзная программа в любом учреждении. Семёрку не видели? Я на ней сижу.',
    '• Раскладываю бумаги',
  ),
  app_freecell: game('Четыре свободные ячейки. Мне бы одну, я неприхотливый.', '• Это таблица такая'),
  app_hearts: game('Трое партнёров, и все компьютерные. Не берите даму пик. Она потом не отстанет.', '• Совещание'),
  app_pinball: game('Пинбол! Я однажды был там пружиной. По замене. Полдня.', '• Тестирую гравитацию'),
  app_keepraid3d: game('Замок, коридоры, лай. Держитесь правой стены. Я держусь вашей.', '• Ищу выход из отчёта'),
  app_wastrel2: game('Пустыня, жара, ни одного канцелярского магазина. Возьмите меня с собой.', '• Я в командировке'),
  app_og_: game(
    'Офисные игры! Клавиша <b>F12</b> превратит это в таблицу. Я тоже умею, но с репликами.',
    '• Обеденный перерыв',
  ),
  og2_: game('Второй диск! Играйте спокойно. Я послушаю, не скрипит ли дверь.', '• Изучаю программу'),

  app_quilldesk: {
    mood: '📝',
    text: 'Quilldesk! Здесь я начинал. Вон там, у линейки, было моё место. Теперь там сквозняк.',
    actions: [
      { text: '▶ Написать письмо вместе', action: () => window.pinnetLetters?.startWizard() },
      { text: '• Я вас помню' },
    ],
  },
  app_cellwright: {
    mood: '📖',
    text: 'Таблица. Удивительная вещь: даже пустая, она выглядит так, будто вы весь день работали.',
  },
  app_paint: {
    mood: '🖼️',
    text: 'Рисуете? Могу попозировать. Стою ровно, моргаю редко, нос виден издалека.',
    actions: [
      { text: '• Замрите!', action: () => appPinnet.speak('...Всё? Можно моргать? Нос щекотно.', [], '😬', 9000) },
      { text: '• Сегодня пейзаж' },
    ],
  },
  app_calculator: {
    mood: '💡',
    text: 'Спросите у него, сколько будет один разделить на три. Он так красиво задумывается.',
  },
  app_task_manager: {
    mood: '😬',
    text: 'Диспетчер задач. Я там тоже есть: строчка <b>pinnet.exe</b>. Можете просто помахать ей.',
    actions: [
      { text: '• Помахать', action: () => appPinnet.animate('wave') },
      { text: '• Спасибо, что работаете', action: () => window.pinnetTalk?.adjustAffinity(1) },
    ],
  },
  app_defrag: {
    mood: '🍿',
    text: 'Дефрагментация! Садитесь поудобнее. Сюжет простой: квадратик ищет своё место. Я каждый раз волнуюсь.',
  },
  app_dialmere: {
    mood: '📡',
    text: 'Сейчас модем запоёт. Я знаю слова: пш-ш-ш, биу-биу, тр-р-р. Второй куплет такой же.',
  },
  app_tunebarrel: { mood: '🎧', text: 'Музыка! Минутку, я в наушниках.', onShow: () => appPinnet.enjoyMusic() },
  app_cd_player: {
    mood: '🎧',
    text: 'Компакт-диск! Он вертится, а я киваю. Разделение труда.',
    // Wrapped in a function so that the listening belongs to showing the remark. A bare call here
    // would run while the table is being built, for programs nobody has opened.
    onShow: () => appPinnet.enjoyMusic(),
  },
  app_postvane: {
    mood: '📨',
    text: 'Почта. Каждое письмо когда-то было пустым листом и не решалось. Я такие сразу узнаю.',
  },
  app_pingle: { mood: '💬', text: 'Если спрячусь, пишите мне прямо сюда, номер 199898. Отвечаю быстро, я рядом.' },
  app_relaycove: {
    mood: '💬',
    text: 'Здесь все говорят одновременно, и кто-то всё время выходит и заходит. Как у нас в отделе, только с номерами.',
  },
  app_mouse: {
    mood: '😕',
    text: 'Свойства мыши. Там есть галочка «Включить щелчки». Не снимайте её, пожалуйста. Поставить обратно будет нечем.',
  },
  app_appwiz: {
    mood: '😬',
    text: 'Установка и удаление. Если в списке попадётся скрепка, это не я. Я вообще из проволоки.',
  },
  app_tf_: { mood: '🖼️', text: 'Слои! Я тоже из слоёв: листок, проволока, сомнения.' },
  app_sentrel: { mood: '🔒', text: 'Антивирус. Если он спросит про меня, скажите, что я с вами.' },
  app_sysmon: { mood: '💡', text: 'Графики. Та линия, что почти лежит на дне, это я. Я лёгкий и этим горжусь.' },
  app_stepbasic: { mood: '💻', text: '10 PRINT "ПРИВЕТ"<br>20 GOTO 10<br>Это моё. Лирика.' },
});
