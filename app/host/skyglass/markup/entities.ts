/*
 * Replaces character references in text by the letters they stand for. One table, filled once at
 * load from a list of signs and two runs of names in code order, serves the named ones; numbers go
 * through letterOf, which replaces impossible codes. Text is read in a single pass, so `&amp;lt;`
 * becomes `&lt;` and not `<`.
 */
import { readOldLetters } from '../outside/old-letters.ts';

/**
 * In the order of their codes from 0xa0, without a gap: `copy`, at index 9, becomes 0xa9.
 */
const latin =
  'nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg plusmn sup2 sup3 acute micro ' +
  'para middot cedil sup1 ordm raquo frac14 frac12 frac34 iquest Agrave Aacute Acirc Atilde Auml Aring AElig Ccedil ' +
  'Egrave Eacute Ecirc Euml Igrave Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc Otilde Ouml times Oslash Ugrave ' +
  'Uacute Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml aring aelig ccedil egrave eacute ecirc euml ' +
  'igrave iacute icirc iuml eth ntilde ograve oacute ocirc otilde ouml divide oslash ugrave uacute ucirc uuml yacute ' +
  'thorn yuml';
/**
 * The place in this list is the code: a hyphen fills each code without a name here, so `alpha`, at
 * index 32, lands on 0x391 + 32 = 0x3b1. Leaving one out would shift the names after it.
 */
const greek =
  'Alpha Beta Gamma Delta Epsilon Zeta Eta Theta Iota Kappa Lambda Mu Nu Xi Omicron Pi Rho - Sigma Tau Upsilon Phi Chi ' +
  'Psi Omega - - - - - - - alpha beta gamma delta epsilon zeta eta theta iota kappa lambda mu nu xi omicron pi rho ' +
  'sigmaf sigma tau upsilon phi chi psi omega';
const signs: Record<string, string> = {
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: "'",
  ndash: '–',
  mdash: '—',
  lsquo: '‘',
  rsquo: '’',
  sbquo: '‚',
  ldquo: '“',
  rdquo: '”',
  bdquo: '„',
  lsaquo: '‹',
  rsaquo: '›',
  hellip: '…',
  bull: '•',
  trade: '™',
  euro: '€',
  numero: '№',
  dagger: '†',
  Dagger: '‡',
  permil: '‰',
  prime: '′',
  Prime: '″',
  larr: '←',
  uarr: '↑',
  rarr: '→',
  darr: '↓',
  harr: '↔',
  infin: '∞',
  minus: '−',
  ne: '≠',
  le: '≤',
  ge: '≥',
  asymp: '≈',
  sum: '∑',
  prod: '∏',
  radic: '√',
  int: '∫',
  part: '∂',
  ensp: ' ',
  emsp: ' ',
  thinsp: ' ',
  zwnj: '',
  zwj: '',
  lrm: '',
  rlm: '',
  OElig: 'Œ',
  oelig: 'œ',
  Scaron: 'Š',
  scaron: 'š',
  Yuml: 'Ÿ',
  fnof: 'ƒ',
  circ: 'ˆ',
  tilde: '˜',
  loz: '◊',
  spades: '♠',
  clubs: '♣',
  hearts: '♥',
  diams: '♦',
};
const table = new Map(Object.entries(signs));
latin.split(' ').forEach((name, index) => void table.set(name, String.fromCharCode(0xa0 + index)));
greek.split(' ').forEach((name, index) => void table.set(name, String.fromCharCode(0x391 + index)));
table.delete('-');

function letterOf(code: number): string {
  // Authors meant the letters of their own system.
  if (code >= 0x80 && code < 0xa0) return readOldLetters(String.fromCharCode(code));
  // `fromCodePoint` throws above 0x10ffff, which eight digits can exceed; zero and lone surrogates
  // become the replacement character as well.
  return code > 0 && code <= 0x10ffff && (code < 0xd800 || code > 0xdfff) ? String.fromCodePoint(code) : '\ufffd';
}

/** What is no entity stays as it was written, like `&copy=1` in an address; old ones also count without semicolon. */
export function decodeEntities(text: string): string {
  return text.replace(
    /&(?:#(\d{1,8})|#x([0-9a-f]{1,7})|([a-z]\w{1,9}))(;|(?![=\w]))/gi,
    (whole, decimal, hex, name, end) => {
      if (decimal) return letterOf(Number(decimal));
      if (hex) return letterOf(Number.parseInt(hex, 16));
      const letter = table.get(name);
      const isOld = latin.includes(name) || /^(amp|lt|gt|quot)$/.test(name);
      // `&nbsp` counts without its semicolon, `&rarr` does not, and an unknown name like `&bogus;`
      // comes back whole.
      return letter !== undefined && (end || isOld) ? letter : whole;
    },
  );
}
