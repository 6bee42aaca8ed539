/** Woodcuts for the two games, as the studio's map-maker cuts them. */
const cut = (body: string): string =>
  `<svg class="thornquill-cut" viewBox="0 0 240 120" aria-hidden="true"><rect width="240" height="120" fill="#f2e5c0"/>${body}<rect x="2" y="2" width="236" height="116" fill="none" stroke="#34240f" stroke-width="2"/></svg>`;

/**
 * Gives path data, not an element, so several hatchings can share one path. Each stroke starts 7
 * units right of the last and leans by slant: 33 strokes from x = 6 start at 6 to 230 and end at
 * 236, just inside the width of 240. A count of 0 gives an empty string.
 */
const hatch = (x: number, y: number, count: number, length: number, slant = 6): string =>
  Array.from({ length: count }, (_, at) => `M${x + at * 7} ${y}l${slant} ${length}`).join('');

/** A road, a fire with four around it, and somebody large who has noticed the fire. */
export const emberlorePicture: string = cut(
  `<g fill="none" stroke="#34240f" stroke-width="1.4"><path d="${hatch(6, 8, 33, 16)}${hatch(10, 30, 14, 10)}" stroke="#b89a5c"/>` +
    '<path d="M0 78L36 50L58 66L92 34L126 70L150 56L190 80L240 62V120H0z" fill="#cdb47c"/>' +
    '<path d="M92 34l-10 18l8-2l6 8l4-10l8 4z" fill="#fff8e0"/></g>' +
    '<path fill="#34240f" d="M134 40l10-7q7-3 11 2q3 5 1 10q7-1 12-6q-2-16 12-27q1 9 6 13q5-9 16-13q-5 12 1 18q8 0 12 6q-9-1-13 3q-5 8-15 9q14 4 26-4q8-5 14-1q-6 1-9 6q-12 12-34 7q-12 1-22-3q-12 1-15-8q-4 1-13-1l8-2z"/><circle cx="147" cy="38" r="1.5" fill="#f0a020"/>' +
    '<path fill="#8a6a34" d="M0 120Q90 92 118 96T240 120z"/><path fill="#e07818" d="M112 98q-6-10 2-18q0 8 5 8q-1-6 3-10q6 12 0 20z"/><path fill="#ffe08a" d="M115 98q-2-6 2-9q3 5 1 9z"/>' +
    [84, 98, 134, 150]
      .map(
        (x, at) =>
          `<path fill="#34240f" d="M${x - 5} 104l2-14h6l2 14z"/><circle cx="${x}" cy="${at % 2 ? 86 : 87}" r="3.4" fill="#34240f"/>`,
      )
      .join('') +
    '<path fill="#34240f" d="M60 106v-6h10l4-4l2 3l-3 3v4h-2v-3h-7v3z"/>',
);

/** The city that winds itself up from a dry planet. */
export const orbalisPicture: string = cut(
  '<rect width="240" height="120" fill="#34240f"/><g fill="#f2e5c0">' +
    [
      [18, 20],
      [44, 48],
      [70, 14],
      [200, 24],
      [222, 58],
      [176, 12],
      [30, 74],
      [212, 88],
    ]
      .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="1"/>`)
      .join('') +
    '<circle cx="120" cy="176" r="84" fill="#c89a58"/><path d="M52 126q30-22 60-20M140 104q30 6 44 20" fill="none" stroke="#8a6a34" stroke-width="2"/></g>' +
    [0, 1, 2, 3, 4, 5]
      .map((ring) => {
        // Half the width of a ring: 46 at the bottom, 7 less for each one above, 11 for the sixth.
        const half = 46 - ring * 7;
        // Rings climb by 13, from 94 to 29, where the mast that is drawn afterwards takes over at
        // 30.
        const y = 94 - ring * 13;
        // The band rises by 6 to the right and is 7 high. Ring 0 runs from (74, 94) to (166, 88),
        // drops to (166, 95) and curves back to (74, 101).
        return `<path d="M${120 - half} ${y}q${half} 12 ${half * 2} -6v7q${-half} 18 ${-half * 2} 6z" fill="#f2e5c0"/><path d="M${120 - half + 6} ${y + 5}h${half}" stroke="#b0281c" stroke-width="1.5" stroke-dasharray="3 3"/>`;
      })
      .join('') +
    '<path d="M119 30V8" stroke="#f2e5c0" stroke-width="2"/><circle cx="119" cy="7" r="3" fill="#b0281c"/><path d="M170 44l16-4l-5 6zM60 60l-14-3l5 6z" fill="#f0a020"/>',
);
