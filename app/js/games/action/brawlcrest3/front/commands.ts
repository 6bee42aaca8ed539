/*
 * Turns written commands and pressed input bits into arrows and key names for the player. Both
 * ways share the button naming, which shows the bound key if keys are given and the limb's number
 * otherwise.
 */
import { digitOf, K3, K4, P1, P2 } from '../rules/core.ts';
import type { FighterDef } from '../rules/definition.ts';
import type { Keys } from '../rules/save.ts';

/** What has to be going on for a move. */
export const REQ: Readonly<Record<string, string>> = {
  ws: 'вставая',
  ss: 'в шаге вбок',
  run: 'на бегу',
  bt: 'спиной',
  fc: 'сидя',
  air: 'в прыжке',
  down: 'лёжа',
};
export const ARROW: Readonly<Record<string, string>> = {
  f: '→',
  b: '←',
  u: '↑',
  d: '↓',
  df: '↘',
  db: '↙',
  uf: '↗',
  ub: '↖',
  n: '☆',
};
/**
 * Indexed by the digit as on a number pad: 1 is down and back, 9 up and forward. 0 and 5 have no
 * arrow.
 */
const arrows = ['', '↙', '↓', '↘', '←', '', '→', '↖', '↑', '↗'];

const buttons = ['b1', 'b2', 'b3', 'b4'] as const;
/** Limbs are counted from 1 to 4; whoever plays reads what stands on his keys. */
const buttonText = (number: number, keys: Keys | undefined) => keys?.[buttons[number - 1]!] ?? `${number}`;

/**
 * Commas part the steps and pluses the tokens within one: `ws d,df+2` becomes `вставая ↓ ↘+2`.
 * Unknown tokens pass through unchanged.
 */
export function cmdText(c: string, def: Pick<FighterDef, 'stances'>, keys?: Keys): string {
  let rest = c.replace(/^~/, '');
  if (!rest) return '';
  const [prefix] = /^(ss|ws|run|bt|fc|air|down|st:[a-z0-9]+)\s+/.exec(rest) ?? [];
  let before = '';
  if (prefix) {
    rest = rest.slice(prefix.length);
    const name = prefix.trim();
    const stance = name.slice(3);
    before = name.startsWith('st:') ? `${def.stances?.[stance]?.name ?? stance}: ` : `${REQ[name] ?? name} `;
  }
  const steps = rest.split(',').map((step) =>
    step
      .split('+')
      .map((token) => ARROW[token] ?? (/^[1-4]$/.test(token) ? buttonText(Number(token), keys) : token))
      .join('+'),
  );
  return before + steps.join(' ');
}

export function inputText(bits: number, keys?: Keys): string {
  const arrow = arrows[digitOf(bits)]!;
  // Direction and buttons are joined by a plus; with neither, a star stands for neutral.
  const pressed = [P1, P2, K3, K4].flatMap((bit, at) => (bits & bit ? [buttonText(at + 1, keys)] : [])).join('+');
  return arrow && pressed ? `${arrow}+${pressed}` : arrow || pressed || '☆';
}
