/** Letters as they are cut from sheet metal, 70 high. */
const letters: Readonly<Record<string, readonly [width: number, path: string]>> = {
  V: [50, 'M0 0H16L25 44L34 0H50L33 70H17Z'],
  O: [50, 'M10 0H40L50 10V60L40 70H10L0 60V10ZM16 16V54H34V16Z'],
  L: [44, 'M0 0H16V54H44V70H0Z'],
  T: [46, 'M0 0H46V16H31V70H15V16H0Z'],
  G: [50, 'M10 0H48V16H16V54H33V44H25V31H50V70H10L0 60V10Z'],
  R: [50, 'M0 0H38L48 10V34L39 42L50 70H33L23 45H16V70H0ZM16 14V31H32V14Z'],
  A: [50, 'M17 0H33L50 70H34L31 56H19L16 70H0ZM21.5 42H28.5L25 24Z'],
  E: [44, 'M0 0H44V16H16V27H38V42H16V54H44V70H0Z'],
};

function word(text: string): { width: number; paths: string } {
  let width = 0;
  const paths = [...text].map((letter) => {
    const [wide, path] = letters[letter]!;
    const placed = `<path transform="translate(${width})" d="${path}"/>`;
    width += wide + 5;
    return placed;
  });
  return { width: width - 5, paths: paths.join('') };
}

const name = word('VOLTGRAVE');
const bars = [0, 1, 2].map(
  (at) => `<path d="M${name.width / 2 - 78 + at * 56} 84h44v11h-11v48h11v11h-44v-11h11v-48h-11z"/>`,
);

/** The name of the game, the same on every machine, whatever letters it has. */
export const logo = `<svg class="vlt-logo" viewBox="0 0 ${name.width} 156" role="img" aria-label="Voltgrave III">
  <defs>
    <linearGradient id="vlt-metal" x2="0" y2="1"><stop stop-color="#fff0cc"/><stop offset=".48" stop-color="#d8a860"/><stop offset=".52" stop-color="#8a5024"/><stop offset="1" stop-color="#e8c080"/></linearGradient>
    <linearGradient id="vlt-ember" x2="0" y2="1"><stop stop-color="#ff8a40"/><stop offset=".5" stop-color="#e03018"/><stop offset="1" stop-color="#7a1008"/></linearGradient>
  </defs>
  <g fill="url(#vlt-metal)" fill-rule="evenodd">${name.paths}</g>
  <g fill="url(#vlt-ember)">${bars.join('')}<path d="M0 104h${name.width / 2 - 96}l-9 12h-${name.width / 2 - 105}zM${name.width} 104h-${name.width / 2 - 96}l9 12h${name.width / 2 - 105}z"/></g>
</svg>`;
