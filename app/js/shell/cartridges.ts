/*
 * Holds consoles and their cartridges as fixed tables and makes up the text that a cartridge file
 * shows. An entry names its console by id, and `systemOf` turns that into the console's row.
 * `cartridgeDump` puts a readable label before a hex table, which `firstBytes` computes from the
 * console's name, the title and the year. Nothing is stored or drawn at random, so an entry gives
 * the same text each time.
 */
import type { TextPair } from './texts.ts';

/** A console whose cartridges exist as files, with the period program that plays them. */
export interface CartridgeSystem {
  /**
   * A new id here also needs a row in `cartridgeSystems`; the compiler does not notice when that
   * row is absent.
   */
  id: 'vantor' | 'korvo' | 'talvix' | 'pocketra';
  name: string;
  full: string;
  /**
   * Goes into the label of a dump as it stands, so the label has the Russian word in either
   * language.
   */
  bits: '8 бит' | '16 бит';
  /** How its dumps end. */
  ext: string;
  emu: string;
}

export const cartridgeSystems: readonly CartridgeSystem[] = [
  { id: 'vantor', name: 'Vantor', full: 'Vantor (Стрижик, Vantako Home 8)', bits: '8 бит', ext: '.VTR', emu: 'Vantix' },
  { id: 'korvo', name: 'Korvo', full: 'Korvo 16', bits: '16 бит', ext: '.BIN', emu: 'Korvoscope' },
  { id: 'talvix', name: 'Talvix', full: 'Talvix Aurora', bits: '16 бит', ext: '.TLX', emu: 'Talvision' },
  { id: 'pocketra', name: 'Pocketra', full: 'Pocketra', bits: '8 бит', ext: '.PKT', emu: 'Pocketeer' },
];

export interface CartridgeEntry {
  /** The rom id. */
  id: string;
  sys: CartridgeSystem['id'];
  /**
   * Eight letters at most before the dot, shortened by hand where the title is longer (Block Dash
   * is BLOKDASH), and then the `ext` of its system. No code derives or checks this.
   */
  file: string;
  title: string;
  maker: string;
  year: number;
  /**
   * Only a figure for the label: the table of bytes has 256 of them whatever stands here.
   */
  sizeKB: number;
  /**
   * Russian first, then English, as in `about`.
   */
  genre: TextPair;
  about: TextPair;
}

/** In the order of the shelf. */
export const cartridges: readonly CartridgeEntry[] = [
  {
    id: 'tankyard',
    sys: 'vantor',
    file: 'TANKYARD.VTR',
    title: 'Tank Yard',
    maker: 'Boxcar Soft',
    year: 1988,
    sizeKB: 40,
    genre: ['Танковый бой', 'Tank battle'],
    about: [
      'Тридцать пять дворов, в каждом двадцать чужих танков и один свой штаб. Вдвоём веселее.',
      'Thirty-five yards, twenty foreign tanks in each, and one headquarters of your own. Better with a friend.',
    ],
  },
  {
    id: 'blockdash',
    sys: 'vantor',
    file: 'BLOKDASH.VTR',
    title: 'Block Dash',
    maker: 'Marigold',
    year: 1989,
    sizeKB: 160,
    genre: ['Платформер', 'Platformer'],
    about: [
      'Каменщик Бриндо идёт через восемь миров за украденным мастерком. Кирпичи он проверяет головой.',
      'Brindo the bricklayer crosses eight worlds for his stolen trowel. He tests bricks with his head.',
    ],
  },
  {
    id: 'jungleguns',
    sys: 'vantor',
    file: 'JUNGLEGN.VTR',
    title: 'Jungle Guns',
    maker: 'Redfang',
    year: 1990,
    sizeKB: 128,
    genre: ['Беги и стреляй', 'Run and gun'],
    about: [
      'Одна десантница, шесть фронтов и остров, который кто-то превратил в завод. Ложитесь вовремя.',
      'One commando, six fronts, and an island that somebody made into a factory. Duck in time.',
    ],
  },
  {
    id: 'acornduo',
    sys: 'vantor',
    file: 'ACORNDUO.VTR',
    title: 'Acorn Duo',
    maker: 'Marigold',
    year: 1991,
    sizeKB: 256,
    genre: ['Платформер для друзей', 'Platformer for friends'],
    about: [
      'Белка Чира и барсук Раскель кидают во врагов ящики, а если ящики кончились, то Раскеля.',
      'Chira the squirrel and Raskel the badger throw crates at their foes, and when no crate is left, Raskel.',
    ],
  },
  {
    id: 'ringrush',
    sys: 'korvo',
    file: 'RINGRUSH.BIN',
    title: 'Ring Rush',
    maker: 'Velocitas',
    year: 1992,
    sizeKB: 1024,
    genre: ['Скоростной платформер', 'Speed platformer'],
    about: [
      'Тушканчик Зефро не умеет ходить шагом. Семь зон, семь изумрудов и машина, которая пьёт ветер.',
      'Zephro the jerboa cannot walk. Seven zones, seven emeralds, and a machine that drinks the wind.',
    ],
  },
  {
    id: 'bladeclash',
    sys: 'korvo',
    file: 'BLADCLSH.BIN',
    title: 'Blade Clash',
    maker: 'Hammerfall Arcade',
    year: 1993,
    sizeKB: 2048,
    genre: ['Файтинг', 'Fighting'],
    about: [
      'Пять бойцов в масках, один колокол и очень плохой слух у судьи. Добивание на ваш вкус.',
      'Five masked fighters, one bell, and a referee who is hard of hearing. Finish as you like.',
    ],
  },
  {
    id: 'inkpanel',
    sys: 'korvo',
    file: 'INKPANEL.BIN',
    title: 'Ink Panel',
    maker: 'Deadline Comics',
    year: 1995,
    sizeKB: 2048,
    genre: ['Драка в комиксе', 'Brawler in a comic'],
    about: [
      'Капитан Клякс узнал, что его журнал закрывают, и идёт к последней странице. Редактор против и рисует.',
      'Captain Blot hears that his magazine is to close, and walks to the last page. The editor objects, with a pen.',
    ],
  },
  {
    id: 'islehop',
    sys: 'talvix',
    file: 'ISLEHOP.TLX',
    title: 'Isle Hop',
    maker: 'Marigold',
    year: 1993,
    sizeKB: 1024,
    genre: ['Платформер на острове', 'Island platformer'],
    about: [
      'Почтальон Лука разносит письма по островам верхом на хамелеоне. В памяти картриджа чей-то старый поход.',
      'Luka the postman rides a chameleon from isle to isle. Somebody left an old journey in the memory of the cartridge.',
    ],
  },
  {
    id: 'dropstack',
    sys: 'pocketra',
    file: 'DROPSTAK.PKT',
    title: 'Drop Stack',
    maker: 'Pebble Works',
    year: 1989,
    sizeKB: 32,
    genre: ['Падающие блоки', 'Falling blocks'],
    about: [
      'Фигуры падают, ряды исчезают, батарейки садятся. Конца нет, и это честно.',
      'Pieces fall, rows vanish, batteries run down. It has no ending, and says so.',
    ],
  },
];

/**
 * The `!` rests on each id of the union having its row in `cartridgeSystems`. Without one the
 * result is undefined, and `cartridgeDump` throws as it takes the name out of it.
 */
export const systemOf = ({ sys }: CartridgeEntry): CartridgeSystem => cartridgeSystems.find(({ id }) => id === sys)!;

/** What a cartridge's file shows when it is opened as a text: a label, and the first bytes of the chip. */
export function cartridgeDump(entry: CartridgeEntry): string {
  const { name, bits } = systemOf(entry);
  const label = [
    '[ROMSTEAD CARTRIDGE DUMP 1998]',
    `ROM=${entry.id}`,
    `FILE=${entry.file}`,
    `TITLE=${entry.title} (c) ${entry.year} ${entry.maker}`,
    `SYSTEM=${name}, ${bits}`,
    `SIZE=${entry.sizeKB} KB`,
    '',
  ];
  // The empty string that ends the label becomes the blank line before the table. The header
  // decides all the bytes, so a changed title or year changes the noise as well.
  return [...label, ...firstBytes(`${name.toUpperCase()} ${entry.title.toUpperCase()} ${entry.year}`)].join('\r\n');
}

/** The usual table: address, sixteen bytes, the same as letters. */
function firstBytes(header: string): string[] {
  // Seeds the noise from the whole header. `>>> 0` brings the sum back to an unsigned 32-bit
  // number after each letter, so it stays exact however long the header is.
  let noise = [...header].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) >>> 0, 7);
  // Depends on the order of calls: the noise moves on with each call, also while the header is
  // still being read. Asking for the addresses in another order would give other bytes.
  const byteAt = (at: number) => {
    noise = (Math.imul(noise, 1664525) + 1013904223) >>> 0;
    // Past the header, the top eight bits of the noise serve as the byte, so it lies between 0 and
    // 255.
    return at < header.length ? header.charCodeAt(at) : noise >>> 24;
  };
  // Rows and columns are filled in rising order, as `byteAt` needs. For Tank Yard the header is
  // `VANTOR TANK YARD 1988`, 21 characters: row 0 takes the first sixteen, row 1 the remaining `
  // 1988` and then eleven bytes of noise.
  return Array.from({ length: 16 }, (_, row) => {
    const bytes = Array.from({ length: 16 }, (_, column) => byteAt(row * 16 + column));
    // `padStart` only lengthens: 10 becomes `0A`, but a header letter with a code above 255, such
    // as a Cyrillic one, would take three digits and push the columns out of line.
    const hex = bytes.map((byte) => byte.toString(16).toUpperCase().padStart(2, '0')).join(' ');
    // A space (32) becomes a dot too, so the first row of Tank Yard reads `VANTOR.TANK.YARD`.
    const letters = bytes.map((byte) => (byte > 32 && byte < 127 ? String.fromCharCode(byte) : '.')).join('');
    // The address is that of the row's first byte: row 1 starts at 16 and shows `0010`, the last
    // row `00F0`.
    return `${(row * 16).toString(16).toUpperCase().padStart(4, '0')}: ${hex}  ${letters}`;
  });
}
