/*
 * Builds the table of hints the assistant may give, each with its text, an optional button and the
 * pause before it may be repeated, and lists which window openings call for which hint.
 * `windowTips` names the hints by key as plain strings, so the type checker does not notice when a
 * key is renamed on one side only. Some buttons reach other programs through `window` with
 * optional calls, and these do nothing while the program is not there.
 */
import type { BalloonOption, PinnetAnimation } from '#shell/neighbours/pinnet.ts';
import { playDisc } from '../discs.ts';
import { appPinnet } from '../pinnet.ts';

/**
 * Only `text` is required. A tip without `cooldown` sets no pause of its own, and one without
 * `action` has no button to offer.
 */
export interface Tip {
  /** Markup. */
  text: string;
  /**
   * An emoji in each entry of the catalogue below.
   */
  mood?: string;
  /**
   * One button at most. `run` borrows the type of a balloon option's action with null and
   * undefined taken out, so a tip that shows a button must also give it something to do.
   */
  action?: { text: string; run: NonNullable<BalloonOption['action']> };
  /**
   * Needed only where the tip should come with a movement, as 'writing' does for the notepad one.
   */
  anim?: PinnetAnimation;
  /** Minutes before it may come again. */
  cooldown?: number;
}

/**
 * In minutes, the unit of `cooldown`: 24 * 60 = 1440. The night tip halves it to 720, which is
 * twelve hours.
 */
const day = 24 * 60;
/**
 * 7 * 1440 = 10080 minutes, so the sheep's 2 * week comes to 20160.
 */
const week = 7 * day;

/**
 * Gives a new table on each call. The `run` functions look up `window.pinnetTalk` and its like
 * only when they are called, so those programs may well appear after the table was built.
 */
export const buildCatalog = (): Record<string, Tip> => ({
  'many-windows': {
    text: 'Окон уже много. <strong>Alt+Tab</strong> листает их по очереди, а крайняя левая кнопка рядом с «Пуском» сворачивает все разом. Нажмите её ещё раз, и все вернутся. Я проверял, никто не обижается.',
    mood: '🖥️',
    cooldown: day,
  },
  'boss-key': {
    text: 'Вижу, вы играете. Хорошо. Если войдёт начальник, щёлкните по мне правой кнопкой и выберите <b>Шеф идёт!</b> На экране тут же окажется отчёт. Можем потренироваться.',
    mood: '🤫',
    action: { text: '🚨 Учебная тревога', run: () => appPinnet.triggerBossKey() },
    cooldown: week,
  },
  'notepad-f5': {
    text: 'Второй «Блокнот» подряд! Клавиша <strong>F5</strong> вставит в текст время и дату. Через год найдёте этот файл и хотя бы будете знать, когда это казалось важным.',
    mood: '📝',
    anim: 'writing',
    cooldown: week,
  },
  'long-session': {
    text: 'Мы сидим уже час. Встаньте, дойдите до окна и найдите там что-нибудь дальше двух метров. Файлы никуда не денутся, я подержу.',
    mood: '☕',
    anim: 'stretch',
    cooldown: 180,
  },
  night: {
    text: 'На улице ночь. Всё, что сейчас кажется гениальным, сохраните под именем «Посмотреть утром». И себя тоже.',
    mood: '🌙',
    cooldown: day / 2,
  },
  'ask-f1': {
    text: 'Если что-то потеряется, нажмите <strong>F1</strong> и спросите своими словами: «где мои рисунки», «окно уехало». Я отвечаю по существу и только потом шучу.',
    mood: '🔎',
    action: { text: '▶ Задать вопрос', run: () => window.pinnetTalk?.ask() },
    cooldown: week,
  },
  'office-games-2': {
    text: 'Раз уж у нас перерыв: возле дисковода лежит второй диск <strong>«Офисные игры»</strong>. На нём нарисован степлер, но внутри безопасно.',
    mood: '💿',
    action: { text: '▶ Вставить диск', run: () => playDisc('office_games_2') },
    cooldown: week,
  },
  'folder-keys': {
    text: 'В папках <strong>Backspace</strong> поднимает на этаж выше, <strong>F2</strong> меняет имя, а <strong>Alt+Enter</strong> рассказывает о файле всё, что тот готов сообщить.',
    mood: '🗄️',
    cooldown: week,
  },
  'registry-backup': {
    text: 'Это реестр, в нём живут все настройки машины. И мои тоже, поэтому прошу: сначала меню <b>Реестр</b>, <b>Создать резервную копию</b>. Потом крутите что хотите.',
    mood: '🗄️',
    cooldown: week,
  },
  'find-words': {
    text: 'Забыли, как назвали файл? Поиск умеет искать и по словам внутри: строка <b>Содержит текст</b>. Главное, помнить хотя бы, что писали.',
    mood: '🔎',
    cooldown: week,
  },
  'letter-wizard': {
    text: 'Для письма у меня есть мастер: кому, о чём, каким тоном. Пока вы выбираете чай, письмо уже готово.',
    mood: '✉️',
    action: { text: '▶ Написать письмо вместе', run: () => window.pinnetLetters?.startWizard() },
    cooldown: week,
  },
  'own-sheep': {
    text: 'На рабочем столе давно ничего не происходит. Можно пустить овцу: ходит по краям окон, ест мало, пароль не спрашивает.',
    mood: '🐑',
    action: { text: '▶ Пустить овцу', run: () => window.appFleecy?.open?.() },
    cooldown: 2 * week,
  },
});

/** Tips that come with a window: the beginning of its id, and at which one of this start-up. */
export const windowTips: readonly { window: string; opened: number; tip: string }[] = [
  { window: 'app_notepad', opened: 2, tip: 'notepad-f5' },
  { window: 'app_explorer', opened: 3, tip: 'folder-keys' },
  { window: 'app_regedit', opened: 1, tip: 'registry-backup' },
  { window: 'app_find', opened: 2, tip: 'find-words' },
  { window: 'app_postvane_compose', opened: 2, tip: 'letter-wizard' },
];
