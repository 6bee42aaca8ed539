import { digitOf, K3, K4, P1, P2 } from '../rules/core.ts';
import type { FighterDef } from '../rules/definition.ts';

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
const arrows = ['', '↙', '↓', '↘', '←', '', '→', '↖', '↑', '↗'];

export function cmdText(c: string, def: Pick<FighterDef, 'stances'>): string {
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
      .map((token) => ARROW[token] ?? token)
      .join('+'),
  );
  return before + steps.join(' ');
}

export function inputText(bits: number): string {
  const arrow = arrows[digitOf(bits)]!;
  const pressed = [P1, P2, K3, K4].flatMap((bit, at) => (bits & bit ? [at + 1] : [])).join('+');
  return arrow && pressed ? `${arrow}+${pressed}` : arrow || pressed || '☆';
}
