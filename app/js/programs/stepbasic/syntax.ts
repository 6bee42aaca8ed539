export const keywords =
  'CLS PRINT FOR NEXT IF INPUT GOTO GOSUB RETURN LET COLOR SCREEN LINE CIRCLE PSET SOUND PLAY BEEP REM END'.split(' ');

interface Statement {
  lineNum: number | null;
  code: string;
}

export interface Program {
  statements: Statement[];
  /** From a line's number to the index of the first statement that carries it. */
  lineMap: Map<number, number>;
}

const linesOf = (text: string): string[] => text.split(/\r?\n/);

export function parseProgram(source: string): Program {
  const statements: Statement[] = [];
  const lineMap = new Map<number, number>();
  for (const line of linesOf(source).map((each) => each.trim())) {
    if (!line) continue;
    const [, digits, code = line] = /^(\d+)\s+(.*)$/.exec(line) ?? [];
    const lineNum = digits === undefined ? null : Number(digits);
    if (lineNum !== null && !lineMap.has(lineNum)) lineMap.set(lineNum, statements.length);
    statements.push({ lineNum, code: code.trim() });
  }
  return { statements, lineMap };
}

const listedLine = new RegExp(`^\\s*\\d+\\s+(?:${keywords.join('|')})\\b`, 'i');

/** The listing inside a letter or an article; a text with less than three such lines is taken as it is. */
export function extractBasicFromText(text: string): string {
  const listing = linesOf(text).filter((line) => listedLine.test(line));
  return listing.length < 3 ? text : listing.map((line) => line.trim()).join('\n');
}

/** The place of a whole word outside of quoted text, or −1. */
export function findTopLevelKeyword(text: string, keyword: string): number {
  let quoted = false;
  for (let at = 0; at < text.length; at++) {
    if (text[at] === '"') quoted = !quoted;
    if (quoted || text.slice(at, at + keyword.length).toUpperCase() !== keyword) continue;
    if (/^\s?$/.test(text.charAt(at - 1)) && /^\s?$/.test(text.charAt(at + keyword.length))) return at;
  }
  return -1;
}

/** The first place outside of quotes, and unless told otherwise outside of brackets, where one of the signs stands. */
export function findSign(text: string, signs: readonly string[], inBrackets = false): number {
  let quoted = false;
  let depth = 0;
  for (let at = 0; at < text.length; at++) {
    const character = text[at];
    if (character === '"') quoted = !quoted;
    if (quoted) continue;
    if (depth === 0 && signs.some((sign) => text.startsWith(sign, at))) return at;
    if (inBrackets) continue;
    if (character === '(') depth++;
    if (character === ')') depth = Math.max(0, depth - 1);
  }
  return -1;
}

/** What stands between the signs; a single empty text when there is nothing at all. */
export function splitAt(text: string, sign: string): string[] {
  const at = findSign(text, [sign]);
  return at < 0 ? [text.trim()] : [text.slice(0, at).trim(), ...splitAt(text.slice(at + 1), sign)];
}
