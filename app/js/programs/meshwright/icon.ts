const slate = '#242e39';
const edge = '#a9bac6';
const orange = '#eaa17c';

/** Left, top, width, height and colour of each piece: a window of the modeller with an arm that holds a ring. */
const pieces: [number, number, number, number, string][] = [
  [2, 3, 28, 26, slate],
  [3, 4, 26, 2, edge],
  [3, 4, 2, 24, edge],
  [7, 8, 5, 3, orange],
  [9, 10, 5, 3, orange],
  [11, 12, 5, 3, orange],
  [13, 14, 4, 3, orange],
  [15, 14, 10, 13, orange],
  [14, 15, 12, 11, orange],
  [16, 17, 9, 7, '#20333d'],
  [18, 18, 5, 5, '#68b2cb'],
];

/** For sixteen pixels the same thing is drawn anew: shrunk, its ring would close. */
const smallPieces: [number, number, number, number, string][] = [
  [1, 1, 14, 14, slate],
  [2, 2, 12, 1, edge],
  [2, 2, 1, 12, edge],
  [4, 4, 2, 2, orange],
  [5, 5, 3, 2, orange],
  [7, 6, 6, 8, orange],
  [6, 7, 8, 6, orange],
  [8, 8, 4, 4, '#20333d'],
  [9, 9, 2, 2, '#68b2cb'],
];

const layer = (list: typeof pieces, name: string, scale = 1): string => {
  const paths = list.map(([x, y, w, h, colour]) => `<path fill="${colour}" d="M${x} ${y}h${w}v${h}h-${w}z"/>`);
  return `<g class="${name}"${scale === 1 ? '' : ` transform="scale(${scale})"`}>${paths.join('')}</g>`;
};

export const icon =
  `<svg class="px-icon px-dual" viewBox="0 0 32 32" shape-rendering="crispEdges">` +
  `${layer(pieces, 'px-lg')}${layer(smallPieces, 'px-sm', 2)}</svg>`;
