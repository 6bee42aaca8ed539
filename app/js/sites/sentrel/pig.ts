/**
 * Draws the pig's head as an SVG string that a page can put straight into its markup. One flag
 * swaps the two eyes and the mouth, while the rest of the picture stays the same. The view box is
 * fixed at 72 by 72, so size scales the picture without moving its parts. A closed eye is two
 * units wider and starts one unit further left, which keeps it centred: 21 to 28 against 22 to 27.
 */
const eye = (x: number, isAwake: boolean) =>
  isAwake
    ? `<rect x="${x}" y="26" width="5" height="7" fill="#201010"/><rect x="${x + 1}" y="27" width="2" height="2" fill="#fff"/>`
    : `<rect x="${x - 1}" y="30" width="7" height="2" fill="#201010"/>`;

/** Marfa, asleep or awake. */
export const pig = (isAwake = false, size = 72): string =>
  `<svg class="velderin-pig" width="${size}" height="${size}" viewBox="0 0 72 72" shape-rendering="crispEdges" role="img" aria-label="Марфа">` +
  '<path d="M8 6h14l8 12H12z M64 6H50l-8 12h18z" fill="#d97f86"/><path d="M13 10h7l5 8h-9z M59 10h-7l-5 8h9z" fill="#f7b9b7"/>' +
  '<path d="M22 14h28l10 10v24L50 62H22L12 48V24z" fill="#f3a6a6"/><path d="M22 14h28l6 6H16z" fill="#fbcdc9"/>' +
  `${eye(22, isAwake)}${eye(45, isAwake)}` +
  '<rect x="24" y="37" width="24" height="15" fill="#e0868c"/><rect x="26" y="37" width="20" height="2" fill="#f7b9b7"/>' +
  '<rect x="29" y="42" width="4" height="6" fill="#7c3440"/><rect x="39" y="42" width="4" height="6" fill="#7c3440"/>' +
  `${isAwake ? '<rect x="31" y="55" width="10" height="5" fill="#7c3440"/>' : '<rect x="31" y="56" width="10" height="2" fill="#b65c66"/>'}` +
  '<path d="M18 2h36v8H18z" fill="#fff"/><path d="M33 3h6v6h-6z" fill="#0b6b58"/></svg>';
