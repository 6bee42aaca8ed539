/*
 * Turns jumper settings and bench results into an SVG strip and two text screens, and forum dates
 * into the style of old mail. The functions keep no state and depend only on their arguments. The
 * text screens are escaped line by line before joining, so they can go straight into a pre
 * element.
 */
import { escape } from '#lib/escape.ts';
import type { BenchResult, Jumpers } from './bench.ts';

/**
 * The positions run from 14 to 743 in steps of 9. Those at 302, 311 and 320 are dropped to leave
 * room for the notch drawn from 300 to 324.
 */
const contacts = Array.from({ length: 82 }, (_, index) => 14 + index * 9).filter((x) => x < 300 || x >= 324);

/** The edge of the processor's card. */
export function fingers({ b21Taped }: Jumpers): string {
  // Index 20 is the contact at x = 194. It lies before the notch, so the filtering above does not
  // shift it.
  const gold = contacts.map(
    (x, index) =>
      `<rect x="${x}" y="8" width="6" height="16" fill="${index === 20 && b21Taped ? '#ffff66' : '#d4a52a'}"/>`,
  );
  return (
    '<svg width="760" height="26" viewBox="0 0 760 26" shape-rendering="crispEdges"><rect width="760" height="26" fill="#0a5c36"/>' +
    `<rect x="300" y="6" width="24" height="20" fill="#f2ecd8"/>${gold.join('')}` +
    `<text x="206" y="7" font-family="Verdana, DejaVu Sans, sans-serif" font-size="8" fill="#fff">B21${b21Taped ? ' (скотч)' : ''}</text></svg>`
  );
}

/**
 * The columns begin at 2, 9, 28 and 47. trimEnd removes the padding left behind when a row has no
 * state, as with UDP.
 */
const netRow = (proto: string, local: string, foreign: string, state = '') =>
  `  ${proto.padEnd(7)}${local.padEnd(19)}${foreign.padEnd(19)}${state}`.trimEnd();

/**
 * The flags mean closed, so a set flag removes its row.
 */
export function netstat({ unbindNetbios139, closeTcp12345, closeUdp31337 }: Jumpers): string {
  const rows = [
    'C:\\ORVANE>netstat -an',
    '',
    'Active Connections',
    '',
    netRow('Proto', 'Local Address', 'Foreign Address', 'State'),
    netRow('TCP', '10.0.98.14:1031', '10.0.98.1:80', 'ESTABLISHED'),
    ...(unbindNetbios139 ? [] : [netRow('TCP', '0.0.0.0:139', '0.0.0.0:0', 'LISTENING')]),
    ...(closeTcp12345 ? [] : [netRow('TCP', '0.0.0.0:12345', '0.0.0.0:0', 'LISTENING')]),
    ...(closeUdp31337 ? [] : [netRow('UDP', '0.0.0.0:31337', '*:*')]),
    '',
    'C:\\ORVANE>_',
  ];
  return rows.map(escape).join('\n');
}

/**
 * An overclocked run also has a warning but keeps its figures. Only a warning together with 0 fps
 * means that the card refused the mode.
 */
export function gameConsole({ cpu, gpu, mode, timedemoFps, flybyFps, benchScore, warning }: BenchResult): string {
  const results =
    warning && timedemoFps === 0
      ? ['ERROR: 32-bit framebuffer not supported by this board']
      : [
          `demo1.dm2: ${timedemoFps} fps`,
          `Hollowfane, Castle Flyby: ${flybyFps} fps`,
          `Gaugeforge 99: ${benchScore} Gaugeforges`,
        ];
  return [
    'Voltgrave II v3.19 x86 Oct 17 1998 Orvane32 RELEASE',
    cpu.name,
    gpu.name,
    `]vid_mode ${mode}`,
    ']timedemo 1',
    ']map demo1.dm2',
    ...results,
    ']_',
  ]
    .map(escape)
    .join('\n');
}

const months = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** `25.11.1998 19:55` as the mail of the echoes writes it. Other texts stay, made safe for markup. */
export function echoDate(date: string): string {
  // 25.11.1998 19:55 becomes 25 Nov 98  19:55:00. If the pattern fails, or the month is 13, no
  // month name is found and the text is returned escaped.
  const [, day, month, year, time] = /^(\d\d)\.(\d\d)\.\d\d(\d\d)\s+(\d\d:\d\d)/.exec(date) ?? [];
  const name = months[Number(month) - 1];
  return name ? `${day} ${name} ${year}  ${time}:00` : escape(date);
}
