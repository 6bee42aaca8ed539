/** The cloth in the units of the logo: 120 wide, 100 high, its top edge 6 above the picture's origin. */
const left = 16;
const top = 2;
const width = 98;
const height = 58;
const notch = 13;
const samples = 20;

const bands = [
  { from: 0, to: 1 / 3, colour: '#d42a20' },
  { from: 1 / 3, to: 2 / 3, colour: '#ffc828' },
  { from: 2 / 3, to: 1, colour: '#2c74d8' },
] as const;

/** How far the wind lifts the cloth at a share of its length. It does not move where it is tied to the pole. */
const lift = (along: number, seconds: number) =>
  Math.sin(along * 6.6 - seconds * 3.4) * (2 + 6 * along) * Math.min(1, along * 4) + along * 5;

/** A point of the cloth: `along` from the pole to the tails, `down` from the upper edge to the lower one. */
function pointOf(along: number, down: number, seconds: number): string {
  const cut = notch * (1 - Math.abs(2 * down - 1)); // The end is cut into two tails.
  const x = left + along * (width - cut);
  const y = top + down * height + lift(along, seconds);
  return `${x.toFixed(2)} ${y.toFixed(2)}`;
}

/** The outline of the cloth between two heights. */
function clothPath(from: number, to: number, seconds: number): string {
  const points: string[] = [];
  for (let sample = 0; sample <= samples; sample++) points.push(pointOf(sample / samples, from, seconds));
  if (from < 0.5 && to > 0.5) points.push(pointOf(1, 0.5, seconds));
  for (let sample = samples; sample >= 0; sample--) points.push(pointOf(sample / samples, to, seconds));
  return `M${points.join('L')}Z`;
}

/** Light on the cloth: above 0 where it turns towards the sun, below 0 in its folds. */
const lightAt = (along: number, seconds: number) => Math.cos(along * 6.6 - seconds * 3.4) * Math.min(1, along * 3);

const stops = Array.from({ length: 13 }, (_, index) => index / 12);

const markup = `
<defs>
  <linearGradient id="boot-pole"><stop stop-color="#fff"/><stop offset=".35" stop-color="#b8bcc4"/><stop offset="1" stop-color="#50545c"/></linearGradient>
  <radialGradient id="boot-knob" cx=".35" cy=".3" r=".8"><stop stop-color="#fff8d0"/><stop offset=".4" stop-color="#ffc828"/><stop offset="1" stop-color="#8a5a00"/></radialGradient>
  <linearGradient id="boot-folds">${stops.map((offset) => `<stop offset="${offset}"/>`).join('')}</linearGradient>
</defs>
<path class="boot-flag-shadow" fill="#0a2858" opacity=".28" transform="translate(3 4)"/>
<rect x="11" y="1" width="5" height="92" rx="1.500" fill="url(#boot-pole)"/>
<circle cx="13.500" cy="-1" r="4.500" fill="url(#boot-knob)"/>
${bands.map(({ colour }) => `<path class="boot-flag-band" fill="${colour}" stroke="#fff" stroke-width="1.600" stroke-linejoin="round"/>`).join('')}
<path class="boot-flag-folds" fill="url(#boot-folds)"/>`;

/** Draws the flag into its picture and answers what moves it to a moment. */
export function hoistFlag(picture: SVGSVGElement): (seconds: number) => void {
  picture.innerHTML = markup;
  const shadow = picture.querySelector('.boot-flag-shadow')!;
  const folds = picture.querySelector('.boot-flag-folds')!;
  const cloths = picture.querySelectorAll('.boot-flag-band');
  const lights = picture.querySelectorAll('#boot-folds stop');
  return (seconds) => {
    const whole = clothPath(0, 1, seconds);
    shadow.setAttribute('d', whole);
    folds.setAttribute('d', whole);
    bands.forEach(({ from, to }, index) => {
      cloths[index]?.setAttribute('d', clothPath(from, to, seconds));
    });
    stops.forEach((along, index) => {
      const light = lightAt(along, seconds);
      lights[index]?.setAttribute('stop-color', light > 0 ? '#fff' : '#000');
      lights[index]?.setAttribute('stop-opacity', (Math.abs(light) * (light > 0 ? 0.38 : 0.34)).toFixed(3));
    });
  };
}
