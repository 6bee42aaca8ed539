/*
 * Draws the room as one SVG string from the state of the lab. The window and the poster never
 * change and are built once, when the module loads; the shelf, the computer and the tester are
 * functions of the state and are built anew for each drawing. Later shapes cover earlier ones, so
 * the order in `drawScene` is the depth of the room: wall things first, then the table, the
 * computer, the chair and Gosha. Nothing is remembered here, so the same state gives the same
 * picture.
 */
import { type Lab, things } from './lab.ts';

/**
 * The id serves twice: as the mark by which clicks and hovering find the thing, and as the key of
 * its name in `things`. An id without a name would show 'undefined' as its tooltip.
 */
const area = (id: string, art: string) => `<g data-lab="${id}"><title>${things[id]}</title>${art}</g>`;

/**
 * Looks scattered but is fixed, so the flakes don't jump when the room is redrawn. The remainders
 * keep x within 38 to 110 and y within 28 to 78, inside the pane. Flake 3 gets 87 % 73 = 14 and 51
 * % 51 = 0, so it lies at 52, 28.
 */
const snow = Array.from({ length: 14 }, (_, flake) => {
  const [x, y] = [38 + ((flake * 29) % 73), 28 + ((flake * 17) % 51)];
  return `<rect x="${x}" y="${y}" width="2" height="2" fill="#dfe8ff"/>`;
}).join('');

/**
 * The bars come after the snow, so the flakes pass behind them. Within this module the name hides
 * the browser's global `window`.
 */
const window = `<rect x="30" y="20" width="90" height="68" fill="#8a6f54"/><rect x="36" y="26" width="78" height="56" fill="#16204a"/>${snow}<path d="M74 26h3v56h-3zM36 53h78v3H36z" fill="#8a6f54"/>`;

/**
 * Tilted by three degrees around its own middle, to match what is said about it.
 */
const poster =
  '<g transform="rotate(-3 165 55)"><rect x="138" y="24" width="52" height="62" fill="#e8d9a8"/><rect x="146" y="38" width="16" height="5" fill="#2b3f6c"/><rect x="149" y="31" width="10" height="8" fill="#2b3f6c"/>' +
  '<rect x="148" y="43" width="12" height="11" fill="#a8713f"/><rect x="146" y="54" width="16" height="22" fill="#3c5b94"/><ellipse cx="176" cy="66" rx="9" ry="10" fill="#f5f2ea"/><path d="M170 69h12v3h-12z" fill="#a33"/>' +
  '<path d="M172 62h3v3h-3zM178 62h3v3h-3z" fill="#222"/><rect x="142" y="78" width="44" height="5" fill="#a33"/></g>';

/**
 * The colander needs care. Its part first closes the group that `area` opened for the shelf and
 * then opens a group of its own, which the closing tag from `area` ends. The two become neighbours
 * instead of one inside the other; nested, a click on the colander would also bubble up to the
 * shelf and be handled twice. Once it is taken, the shelf's group simply runs on to its end.
 */
const shelf = ({ shelfOpen, colanderTaken }: Lab) =>
  `<rect x="392" y="30" width="76" height="130" fill="#6a4527"/>${
    shelfOpen
      ? '<rect x="398" y="36" width="64" height="118" fill="#2c1b0e"/><path d="M398 74h64v4h-64zM398 114h64v4h-64z" fill="#6a4527"/><g fill="#27306b"><rect x="402" y="56" width="7" height="18"/><rect x="411" y="56" width="7" height="18"/><rect x="422" y="60" width="7" height="14"/></g>' +
        `<rect x="440" y="107" width="16" height="6" fill="#b7462f"/>${colanderTaken ? '' : '</g><g data-lab="colander"><title>дуршлаг</title><path d="M408 114a15 13 0 0 1 30 0z" fill="#c9d0d8"/><path d="M413 108h2m4 0h2m4 0h2m4 0h2M417 104h2m4 0h2m4 0h2" stroke="#555" stroke-width="2"/>'}`
      : '<path d="M398 36h31v118h-31zM431 36h31v118h-31z" fill="#855a35"/><path d="M424 94h3v8h-3zM433 94h3v8h-3z" fill="#f0c85a"/>'
  }`;

/**
 * After the restart the screen turns green and the colander sits on the monitor as a helmet.
 * Before that the spiral has a class of its own, so that the style sheet can reach it.
 */
const computer = ({ rebooted }: Lab) =>
  `<rect x="214" y="78" width="62" height="48" fill="#cfc8b4"/><rect x="220" y="84" width="50" height="34" fill="${rebooted ? '#0a2a12' : '#2a0a3a'}"/>${
    rebooted
      ? '<path d="M224 90h24M224 96h32M224 102h14" stroke="#5f8" stroke-width="2"/><path d="M222 78a23 17 0 0 1 46 0z" fill="#c9d0d8"/><path d="M230 72h2m6 0h2m6 0h2m6 0h2M236 67h2m6 0h2m6 0h2" stroke="#555" stroke-width="2"/>'
      : '<g class="pointhaven-spiral" fill="none" stroke="#ff5fa8" stroke-width="3"><circle cx="245" cy="101" r="4"/><path d="M245 90a11 11 0 1 1-11 11"/><path d="M245 86a15 15 0 0 1 15 15"/></g>'
  }<rect x="230" y="126" width="30" height="6" fill="#a9a28e"/>`;

/**
 * Awake, he sits upright and a little aside, and moves four units to the left while the shelf is
 * open. Asleep, his head lies over the table top, so he has to be drawn after it.
 */
const tester = ({ awake, shelfOpen }: Lab) =>
  awake
    ? `<g transform="translate(${shelfOpen ? 4 : 8} 0)"><rect x="334" y="96" width="36" height="50" fill="#394a62"/><rect x="340" y="72" width="24" height="26" fill="#e9b78d"/><path d="M338 66h28v10h-28z" fill="#5a3218"/><path d="M344 82h5v4h-5zM355 82h5v4h-5z" fill="#fff"/><path d="M346 83h2v3h-2zM357 83h2v3h-2z" fill="#111"/><path d="M347 92h9v2h-9z" fill="#8c3030"/><path d="M330 102h8v30h-8zM366 102h8v30h-8z" fill="#4a6180"/></g>`
    : '<rect x="336" y="112" width="42" height="36" fill="#394a62"/><path d="M314 118h30v12h-30z" fill="#4a6180"/><rect x="308" y="104" width="28" height="22" fill="#e9b78d"/><path d="M308 98h30v10h-30z" fill="#5a3218"/><path d="M313 114h7v2h-7z" fill="#111"/><text x="330" y="90" font-size="16" font-weight="bold" fill="#fff">z</text><text x="342" y="78" font-size="11" font-weight="bold" fill="#fff">z</text>';

/** The testers' room; whatever the pointer can name carries `data-lab`. */
export const drawScene = (lab: Lab): string =>
  '<svg class="pointhaven-scene" viewBox="0 0 480 190" shape-rendering="crispEdges"><rect width="480" height="160" fill="#54506e"/><path d="M0 0h480v12H0z" fill="#48445f"/><rect y="152" width="480" height="38" fill="#3b2c24"/><path d="M0 152h480v3H0z" fill="#241a15"/>' +
  `${area('window', window)}${area('poster', poster)}${area('shelf', shelf(lab))}` +
  '<rect x="196" y="130" width="156" height="8" fill="#9c7148"/><path d="M204 138h8v36h-8zM336 138h8v36h-8z" fill="#7c5836"/>' +
  `${area('pc', computer(lab))}<rect x="340" y="144" width="40" height="8" fill="#222"/><path d="M358 152h5v20h-5zM344 172h33v4h-33z" fill="#222"/>${area('gosha', tester(lab))}` +
  `${lab.done ? '<rect x="292" y="122" width="18" height="8" fill="#fff"/><path d="M295 125h8" stroke="#c22" stroke-width="2"/>' : ''}</svg>`;
