/** Snow that always lies in the same place: a linear generator in plain doubles, two numbers a flake for its place. */
export function snowDots(width: number, height: number, count: number, seed: number): string {
  let state = seed;
  const draw = () => {
    // The product can exceed 2^53, so doubles round it, and that rounding is part of the sequence;
    // exact integer arithmetic would move the flakes. Seed 1998 gives state 1505249007, which is
    // about 0.7009, so the first x at width 752 is 527.
    state = (state * 1103515245 + 12345) % 2147483648;
    // For a non-negative whole seed this lies from 0 up to but not including 1, which keeps x
    // below width and y below height.
    return state / 2147483648;
  };
  let dots = '';
  for (let dot = 0; dot < count; dot++) {
    const x = Math.floor(draw() * width);
    const y = Math.floor(draw() * height);
    // Each flake uses four draws in a fixed order: x, y, size, colour. Adding or swapping one
    // changes the picture, while a larger count only appends flakes.
    const size = draw() > 0.78 ? 2 : 1;
    const colour = draw() > 0.5 ? '#cfe4ff' : '#7f9fcc';
    dots += `<rect x="${x}" y="${y}" width="${size}" height="${size}" fill="${colour}"/>`;
  }
  return dots;
}

/** The studio's anvil under its mountains. */
export const banner = (): string =>
  '<svg class="galeforge-banner" viewBox="0 0 752 112" width="752" height="112"><defs><linearGradient id="galeforge-sky" x2="0" y2="1">' +
  '<stop stop-color="#050b20"/><stop offset="1" stop-color="#24447c"/></linearGradient><linearGradient id="galeforge-gold" x2="0" y2="1">' +
  '<stop stop-color="#fff4c0"/><stop offset=".5" stop-color="#e0a830"/><stop offset=".52" stop-color="#8c5410"/><stop offset="1" stop-color="#f0c860"/>' +
  `</linearGradient></defs><rect width="752" height="112" fill="url(#galeforge-sky)"/>${snowDots(752, 90, 150, 1998)}` +
  '<path fill="#1c3c70" d="M0 112V84l44-40 30 24 62-48 58 56 60 14h240l66-14 50-52 46 34 40-28 56 52v30z"/>' +
  '<path fill="#0c1a38" d="M0 112v-8l120-14 130 14h250l110-16 142 16v8z"/>' +
  '<path fill="#e8f2ff" d="M44 44L27 59l9-2 8 6 7-6 9 3zM136 20l-24 19 12-2 11 8 10-8 15 4zM610 38l-17 18 10-2 8 6 7-6 11 1zM696 44l-15 11 8 0 7 4 6-4 8 2z"/>' +
  '<path fill="#060c1c" d="M322 112v-7h18l7-11h-30l-20-15h134l-16 15h-32l7 11h18v7z"/><path fill="#ff9a30" d="M318 79h80v-4h-80z"/>' +
  '<text x="376" y="57" text-anchor="middle" font-family="Georgia, P052, serif" font-weight="700" font-size="44" letter-spacing="10" ' +
  'fill="url(#galeforge-gold)" stroke="#1c0c00" stroke-width="1.2">GALEFORGE</text></svg>';
