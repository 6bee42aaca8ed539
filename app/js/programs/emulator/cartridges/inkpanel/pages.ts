/*
 * Holds the texts and the one rule that differ from page to page; the fight, the painters and the
 * cover read them from here. A page is one entry with a title, a caption for each of its three
 * panels and a flag that lets its mutants spit. The length of the list also sets where the comic
 * ends and where the page number on the cover wraps round.
 */
import type { TextPair } from '#shell/texts.ts';

export interface Page {
  /**
   * Russian comes first in a pair and English second, and inLanguage picks between them.
   */
  title: TextPair;
  /** What the box in the corner of each panel tells. */
  captions: readonly [TextPair, TextPair, TextPair];
  /** Whether what is drawn here also throws ink. */
  spits: boolean;
}

/**
 * Pages are numbered from 1 in the game, so page 2 is entry 1. The order here is the order of
 * play, and the last entry is the page with the hand.
 */
export const pages: readonly Page[] = [
  {
    title: ['КРЫШИ ЧЕРНИЛЬНИКА', 'ROOFS OF INKFALL'],
    captions: [
      ['Последний выпуск. Капитан Клякс не согласен.', 'The last issue. Captain Blot objects.'],
      ['Редактор берёт перо...', 'The editor takes his pen...'],
      ['...и нажимает сильнее.', '...and presses harder.'],
    ],
    spits: false,
  },
  {
    title: ['ВОДОСТОК МЕЖДУ СТРОК', 'THE GUTTER BETWEEN THE LINES'],
    captions: [
      ['Под городом капает. Не вода.', 'Something drips below the city. Not water.'],
      ['У него холодный нос и горячий нрав.', 'Cold nose, hot temper.'],
      ['Самый большой в помёте.', 'The biggest of the litter.'],
    ],
    spits: true,
  },
  {
    title: ['ДОИСТОРИЧЕСКОЕ ПРИЛОЖЕНИЕ', 'PREHISTORIC SUPPLEMENT'],
    captions: [
      ['Лишняя страница из детского журнала.', "A stray page of a children's magazine."],
      ['Дети любят динозавров. Взаимно.', 'Children love dinosaurs. It is mutual.'],
      ['Мама пришла.', 'Mother is here.'],
    ],
    spits: false,
  },
  {
    title: ['СТАНЦИЯ «ДВОЕТОЧИЕ»', 'COLON STATION'],
    captions: [
      ['Год 1999. Роботы уже устали.', 'The year 1999. The robots are tired already.'],
      ['Гарантия кончилась вчера.', 'The warranty ended yesterday.'],
      ['Это не баг. Это он.', 'Not a bug. Him.'],
    ],
    spits: true,
  },
  {
    title: ['ТИПОГРАФИЯ НОЧЬЮ', 'THE PRESS AT NIGHT'],
    captions: [
      ['Здесь печатают опровержения.', 'Here they print denials.'],
      ['Бумага всё стерпит. Эта не стерпит.', 'Paper bears anything. Not this one.'],
      ['Специальный выпуск.', 'Special edition.'],
    ],
    spits: true,
  },
  {
    title: ['СТОЛ РЕДАКТОРА', "THE EDITOR'S DESK"],
    captions: [
      ['Последняя страница. Она белая.', 'The last page. It is white.'],
      ['Младшие редакторы правят всё.', 'Junior editors correct everything.'],
      ['Рука, которая всё это рисовала.', 'The hand that drew it all.'],
    ],
    spits: false,
  },
];
/**
 * The three captions, the three shares of strength in drawMutants and the test for the last panel
 * in paintNext rest on this number and have to change with it.
 */
export const panelCount = 3;
