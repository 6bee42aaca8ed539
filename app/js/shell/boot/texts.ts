/*
 * Holds the words of the startup menu, its questions and safe mode as pairs, Russian first and
 * English second, from which inLanguage picks one. The order of the questions is part of the
 * program: the startup menu reads the answers by their place, so whoever moves, adds or removes
 * one must change that reading as well.
 */
import type { TextPair } from '../texts.ts';

export const menuTitle: TextPair = ['Меню запуска Quorvex Orvane 98', 'Quorvex Orvane 98 Startup Menu'];
/**
 * The number of the marked entry follows the colon.
 */
export const choice: TextPair = ['Ваш выбор:', 'Enter a choice:'];
export const remaining: TextPair = ['Осталось секунд:', 'Time remaining:'];
export const keys: TextPair = [
  'F5=Безопасный режим   Shift+F5=Командная строка   Shift+F8=Пошагово',
  'F5=Safe mode   Shift+F5=Command prompt   Shift+F8=Step-by-step confirmation',
];
/**
 * Comes after each question and is followed by the question mark, so the questions have none.
 */
export const answerKeys: TextPair = ['[Enter=Да, Esc=Нет]', '[Enter=Y, Esc=N]'];

/** What the step-by-step start asks. Without the last two the machine starts in safe mode. */
export const questions: readonly TextPair[] = [
  ['Обработать системный реестр', 'Process the system registry'],
  ['Создать протокол запуска (BOOTLOG.TXT)', 'Create a startup log file (BOOTLOG.TXT)'],
  ['DEVICE=C:\\ORVANE\\HIGHMEM.SYS', 'DEVICE=C:\\ORVANE\\HIGHMEM.SYS'],
  ['DEVICE=C:\\ORVANE\\KEYRUS.SYS /ALT', 'DEVICE=C:\\ORVANE\\KEYRUS.SYS /ALT'],
  ['Загрузить графический интерфейс Orvane', 'Load the Orvane graphical user interface'],
  ['Загрузить все драйверы Orvane', 'Load all Orvane drivers'],
];

export const safeMode: TextPair = ['Безопасный режим', 'Safe mode'];
export const safeModeNotice: TextPair = [
  'Orvane работает в безопасном режиме: 16 цветов, без обоев и эффектов. Так можно исправить настройки, с которыми система не запускается как обычно.\n\nЧтобы вернуться в обычный режим, перезагрузите компьютер.',
  'Orvane is running in safe mode: 16 colors, without wallpaper and effects. Use it to mend settings with which the system does not start as usual.\n\nTo return to normal mode, restart the computer.',
];
