/*
 * Holds the fixed roster of fighters as plain data, with no behaviour of its own. The select
 * screen moves through it by index and wraps at its length, while the drawing code turns an
 * entry's colours and gear into a figure. The special also decides which finishing scene is
 * played.
 */
import type { TextPair } from '#shell/texts.ts';

export type Special = 'harpoon' | 'ice' | 'net' | 'shadow' | 'hammer';

export interface FighterDef {
  name: string;
  color: string;
  mask: string;
  /**
   * The table of finishing scenes is keyed by this union, so a new member does not compile until
   * it has a scene there.
   */
  special: Special;
  gear: 'hook' | 'frost' | 'gears' | 'shade' | 'iron';
  /**
   * Russian first, English second; the line breaks are part of the text.
   */
  ending: TextPair;
}

/**
 * Order matters: the cartridge label takes entries 1 and 4 by number, so reordering changes who
 * appears there.
 */
export const fighters: readonly FighterDef[] = [
  {
    name: 'GRIMHOOK',
    color: '#e8c800',
    mask: '#c89800',
    special: 'harpoon',
    gear: 'hook',
    ending: [
      'ГРИМХУК ПОВЕСИЛ ГАРПУН\nНАД КАМИНОМ И ОТКРЫЛ\nРЫБНУЮ ЛАВКУ.\n\nОЧЕРЕДЬ ВСЕГДА ВЕЖЛИВАЯ.',
      'GRIMHOOK HUNG THE HARPOON\nOVER HIS FIREPLACE\nAND OPENED A FISH SHOP.\n\nTHE QUEUE IS VERY POLITE.',
    ],
  },
  {
    name: 'FROSTVEIL',
    color: '#2878f8',
    mask: '#1848a8',
    special: 'ice',
    gear: 'frost',
    ending: [
      'ФРОСТВЕЙЛ ВЕРНУЛСЯ В ГОРЫ.\n\nЛЕТОМ К НЕМУ ХОДИТ\nВСЯ ДОЛИНА: У НЕГО ОДНОГО\nНЕ ТАЕТ МОРОЖЕНОЕ.',
      'FROSTVEIL WENT HOME\nTO THE MOUNTAINS.\n\nIN SUMMER THE WHOLE VALLEY\nVISITS: HIS ICE CREAM\nNEVER MELTS.',
    ],
  },
  {
    name: 'GEARLOCK',
    color: '#f0b000',
    mask: '#404040',
    special: 'net',
    gear: 'gears',
    ending: [
      'ГИРЛОК ЗАБРАЛ ПРИЗ И ПОЧИНИЛ\nНА НЕГО БАШЕННЫЕ ЧАСЫ.\n\nТЕПЕРЬ ГОРОД ОПАЗДЫВАЕТ\nТОЧНО НА ПЯТЬ МИНУТ.',
      'GEARLOCK SPENT THE PRIZE\nON THE TOWN CLOCK.\n\nNOW THE TOWN IS LATE\nBY EXACTLY FIVE MINUTES.',
    ],
  },
  {
    name: 'DUSKWRAITH',
    color: '#383848',
    mask: '#181820',
    special: 'shadow',
    gear: 'shade',
    ending: [
      'ДАСКРЕЙТА НА НАГРАЖДЕНИИ\nНИКТО НЕ ВИДЕЛ.\n\nКУБОК ВСЁ-ТАКИ ПРОПАЛ.',
      'NOBODY SAW DUSKWRAITH\nAT THE CEREMONY.\n\nTHE CUP IS GONE ALL THE SAME.',
    ],
  },
  {
    name: 'IRONMAUL',
    color: '#d82800',
    mask: '#bcbcbc',
    special: 'hammer',
    gear: 'iron',
    ending: [
      'АЙРОНМОЛ ПЕРЕКОВАЛ МОЛОТ\nВ КОЛОКОЛ ДЛЯ СУДЬИ.\n\nСУДЬЯ ГОВОРИТ, ЧТО ТЕПЕРЬ\nЧТО-ТО СЛЫШИТ.',
      'IRONMAUL FORGED HIS HAMMER\nINTO A BELL FOR THE REFEREE.\n\nTHE REFEREE SAYS HE CAN HEAR\nSOMETHING NOW.',
    ],
  },
];
