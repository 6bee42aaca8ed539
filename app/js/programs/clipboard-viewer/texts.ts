/*
 * Registers the wording of the clipboard viewer and names the places its contents can come from.
 * Each pair holds Russian first and English second. A source is kept in the state as its Russian
 * wording, which serves as its key, and is looked up again when it has to be shown in the current
 * language.
 */
import { addTexts, inLanguage, type TextPair } from '#shell/texts.ts';

addTexts({
  'clipbrd.title': ['Буфер обмена', 'Clipboard Viewer'],
  'clipbrd.snapScreen': ['Снимок экрана', 'Picture of the Screen'],
  'clipbrd.edit': ['Открыть в программе', 'Open in Its Program'],
  'clipbrd.auto': ['Как есть', 'As It Is'],
  'clipbrd.text': ['Текстом', 'As Text'],
  'clipbrd.empty': ['Буфер обмена пуст.', 'The clipboard is empty.'],
  'clipbrd.noPicture': ['Снимок экрана не получился.', 'No picture of the screen could be taken.'],
  'clipbrd.badFile': ['«{0}» не читается как содержимое буфера.', 'Cannot read "{0}" as contents of the clipboard.'],
  'clipbrd.filter': ['Содержимое буфера (*.clp)', 'Clipboard Files (*.clp)'],
  'clipbrd.clipName': ['Клип', 'Clip'],
  'clipbrd.help': ['Что такое буфер обмена', 'What the Clipboard Is'],
  'clipbrd.about': [
    'Буфер обмена Orvane\nПомнит последнее, что вы скопировали. О предпоследнем не спрашивайте.',
    'Orvane Clipboard Viewer\nIt remembers the last thing you copied. Do not ask about the one before.',
  ],
});

/** Where the contents come from. The state holds the first wording. */
export const sources = {
  none: ['Буфер обмена пуст', 'The clipboard is empty'],
  cleared: ['Буфер обмена очищен', 'The clipboard was emptied'],
  copied: ['Системный буфер (Ctrl+C)', 'System clipboard (Ctrl+C)'],
  paint: ['Графический редактор Paint (Ctrl+C)', 'Picture editor Paint (Ctrl+C)'],
  bitmap: ['Точечный рисунок GDI (CF_DIB)', 'GDI bitmap (CF_DIB)'],
  files: ['Проводник (Ctrl+C)', 'Explorer (Ctrl+C)'],
  screen: ['Снимок экрана (Print Screen)', 'Picture of the screen (Print Screen)'],
  window: ['Снимок окна (Alt+Print Screen)', 'Picture of a window (Alt+Print Screen)'],
} as const satisfies Record<string, TextPair>;

/**
 * Finds the pair by its exact Russian wording, so 'Буфер обмена пуст' is shown to an English
 * reader as 'The clipboard is empty'. A source that matches no pair stands in for both languages
 * and appears unchanged. Rewording a Russian entry therefore cuts the link to any state that still
 * holds the old words.
 */
export const describeSource = (source: string): string =>
  inLanguage(Object.values(sources).find(([russian]) => russian === source) ?? [source, source]);
