/** The planet and its city from afar, for the title, the prologue and the endings. */
export interface Sky {
  /** Seconds that have passed. */
  t: number;
  /** How much of the sea is there, 0 to 1. */
  sea: number;
  /**
   * Strength of the rain, from 0 (the default, none drawn) upward; it scales both the number of
   * streaks and their opacity.
   */
  rain?: number;
  /** The frozen sea around the planet. */
  ring?: number;
  /** The city's lamps. */
  lamps?: number;
  /**
   * From 1 upward the lift is hidden; anything lower, such as the default 0, shows it at full
   * brightness, with no fading between.
   */
  tram?: number;
}

/**
 * Turns a number into a scattered fraction from 0 to just under 1. The same number gives the same
 * fraction each time, so stars, windows and drops keep their places from frame to frame without
 * being stored.
 */
const grain = (n: number): number => {
  const mixed = Math.sin(n * 127.1) * 43758.5453;
  return mixed - Math.floor(mixed);
};

/**
 * Repaints the whole picture from the given values alone and remembers nothing between calls. The
 * order matters, since later layers cover earlier ones: stars, ring, ground, city, then the sea
 * over the city's foot, and the rain in front.
 */
export function drawVista(
  pen: CanvasRenderingContext2D,
  w: number,
  h: number,
  { t, sea, rain = 0, ring = 1, lamps = 1, tram = 0 }: Sky,
): void {
  const sky = pen.createLinearGradient(0, 0, 0, h);
  // The sky turns cold once this passes 0.2, that is, once `sea` passes 0.4. It switches at once:
  // 0.3 gives 0.15 and the warm colors, 0.5 gives 0.25 and the blue ones.
  const blue = sea * 0.5;
  sky.addColorStop(0, '#0c1024');
  sky.addColorStop(0.55, blue > 0.2 ? '#2c4a6c' : '#4a2c38');
  sky.addColorStop(0.85, blue > 0.2 ? '#7aa0b0' : '#c87840');
  sky.addColorStop(1, '#e0a860');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, w, h);
  for (let star = 0; star < 90; star++) {
    const size = 0.6 + grain(star) * 1.4;
    pen.fillStyle = `rgba(255, 244, 220, ${0.3 + 0.5 * Math.abs(Math.sin(t * 0.7 + star))})`;
    pen.fillRect(grain(star + 0.3) * w, grain(star + 0.7) * h * 0.55, size, size);
  }
  if (ring > 0) {
    pen.save();
    pen.translate(w * 0.5, h * 0.9);
    pen.rotate(-0.12);
    for (let band = 0; band < 5; band++) {
      pen.strokeStyle = `rgba(170, 220, 240, ${0.16 * ring})`;
      pen.lineWidth = 3 + band * 2;
      pen.beginPath();
      // Running clockwise from π to 0 draws just the upper half, because y grows downward on a
      // canvas.
      pen.ellipse(0, 0, w * (0.52 + band * 0.03), h * (0.6 + band * 0.035), 0, Math.PI, 0);
      pen.stroke();
    }
    pen.restore();
  }
  // The planet's back.
  const ground = pen.createLinearGradient(0, h * 0.72, 0, h);
  ground.addColorStop(0, '#d09a58');
  ground.addColorStop(1, '#5c3824');
  pen.fillStyle = ground;
  pen.beginPath();
  // The ellipse is centered below the canvas, so only its crown shows, from h * 0.76 down. The end
  // angle 7 exceeds 2π, which gives a full ellipse.
  pen.ellipse(w / 2, h * 1.42, w * 0.9, h * 0.66, 0, 0, 7);
  pen.fill();
  pen.strokeStyle = 'rgba(90, 56, 30, 0.35)';
  pen.lineWidth = 2;
  for (let dune = 0; dune < 9; dune++) {
    const y = h * (0.81 + dune * 0.022);
    pen.beginPath();
    // The first lineTo after beginPath only sets the starting point, so no moveTo is needed. The
    // squared term bends each dune with the planet: nothing at the middle, h * 0.065 lower at the
    // edges.
    for (let x = 0; x <= w; x += 24)
      pen.lineTo(x, y + Math.sin(x * 0.012 + dune * 1.9) * 5 + ((x - w / 2) / w) ** 2 * h * 0.26);
    pen.stroke();
  }
  drawCity(pen, w * 0.5, h * 0.82, h * 0.66, t, lamps, tram);
  if (sea > 0) {
    // At a full sea the level is h * 0.82, exactly the city's foot; near 0 it lies just below the
    // canvas, so the water rises into view from underneath.
    const level = h * (1.02 - 0.2 * sea);
    for (let wave = 0; wave < 4; wave++) {
      pen.fillStyle = ['#1f5f7ad0', '#2a7a94d0', '#3a94a8c8', '#1c4f68e0'][wave]!;
      pen.beginPath();
      pen.moveTo(0, h);
      for (let x = 0; x <= w + 20; x += 20)
        pen.lineTo(x, level + wave * 12 * sea + Math.sin(x * 0.018 + t * (1 + wave * 0.3) + wave) * 4);
      pen.lineTo(w, h);
      pen.fill();
    }
  }
  if (rain > 0) {
    pen.strokeStyle = `rgba(190, 225, 245, ${0.5 * rain})`;
    pen.lineWidth = 1.2;
    pen.beginPath();
    // All drops share one path and a single stroke. Positions come from time and wrap with the
    // remainder, so no drop needs state; rain 0.5 draws 85 of them.
    for (let drop = 0; drop < 170 * rain; drop++) {
      const x = (grain(drop) * w + t * 50) % w;
      const y = (grain(drop + 0.5) * h + t * (500 + grain(drop) * 260)) % h;
      pen.moveTo(x, y);
      pen.lineTo(x - 3, y + 14);
    }
    pen.stroke();
  }
}

/** Twenty tiers, each smaller than the one below, and one lift that winds around them. */
function drawCity(
  pen: CanvasRenderingContext2D,
  x: number,
  y: number,
  tall: number,
  t: number,
  lamps: number,
  tram: number,
): void {
  // Both helpers also take fractions of a tier, which the lift relies on to climb smoothly. The
  // radius shrinks from 0.3 of the height at the foot to 0.05 at tier 20.
  const radius = (tier: number) => tall * (0.3 - tier * 0.0125);
  const high = (tier: number) => y - (tier / 20) * tall;
  for (let tier = 0; tier < 20; tier++) {
    const r = radius(tier);
    const top = high(tier + 0.72);
    const tone = 54 + tier * 3;
    const wall = pen.createLinearGradient(x - r, 0, x + r, 0);
    wall.addColorStop(0, `rgb(${tone + 70}, ${tone + 34}, ${tone})`);
    wall.addColorStop(0.45, `rgb(${tone + 38}, ${tone + 20}, ${tone + 6})`);
    wall.addColorStop(1, `rgb(${tone * 0.5}, ${tone * 0.42}, ${tone * 0.62})`);
    pen.fillStyle = wall;
    pen.beginPath();
    // The wall is the band between two front rims: along the lower one from right to left, up,
    // then back along the upper one. The last ellipse must run counterclockwise, or it would
    // follow the rear rim.
    pen.ellipse(x, high(tier), r, r * 0.17, 0, 0, Math.PI);
    pen.lineTo(x - r * 0.97, top);
    pen.ellipse(x, top, r * 0.97, r * 0.16, 0, Math.PI, 0, true);
    pen.fill();
    for (let window = 0; window < 15; window++) {
      // The shift stays within the window's own fifteenth of the half circle, so windows look
      // irregular but never change places.
      const turn = ((window + grain(tier * 31 + window)) / 15) * Math.PI;
      // The first test settles which windows can be lit at all, about 62 percent with full lamps.
      // The second puts each of those out for about 2.3 of every 15.7 seconds, at its own moment.
      const isLit = grain(tier * 17 + window * 3) < 0.62 * lamps && Math.sin(t * 0.4 + window * 9 + tier) > -0.9;
      pen.fillStyle = isLit ? ['#ffd888', '#ffb860', '#a0e0e8'][window % 3]! : '#2a2028';
      pen.fillRect(x + Math.cos(turn) * r * 0.95, (high(tier) + top) / 2 + Math.sin(turn) * r * 0.165, 2.4, 3.6);
    }
    pen.strokeStyle = 'rgba(255, 220, 160, 0.3)';
    pen.lineWidth = 1;
    pen.beginPath();
    pen.ellipse(x, top, r * 0.97, r * 0.16, 0, 0, Math.PI);
    pen.stroke();
  }
  pen.fillStyle = '#d8c090';
  pen.fillRect(x - 1.5, high(20) - tall * 0.1, 3, tall * 0.1);
  pen.fillStyle = Math.sin(t * 3) > 0 ? '#ff5040' : '#802820';
  pen.fillRect(x - 3, high(20) - tall * 0.1 - 4, 6, 6);
  // The lift, on its way round.
  const way = (t * 0.035) % 1;
  const turn = way * 40;
  // The city is already painted, so the lift has to be left out while it is behind the tower. The
  // limit slightly below 0 lets it slip just past the edge first.
  if (tram < 1 && Math.sin(turn) > -0.15) {
    const r = radius(way * 20) * 1.04;
    pen.fillStyle = '#fff0b0';
    pen.fillRect(x + Math.cos(turn) * r - 4, high(way * 20 + 0.3) + Math.sin(turn) * r * 0.16, 9, 5);
  }
}

/** The ship of the ending, in units around its middle. */
export function drawShip(pen: CanvasRenderingContext2D, x: number, y: number, scale: number): void {
  pen.save();
  pen.translate(x, y);
  pen.scale(scale, scale);
  const oval = (colour: string, cy: number, rx: number, ry: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(0, cy, rx, ry, 0, 0, Math.PI * 2);
    pen.fill();
  };
  const box = (colour: string, left: number, top: number, w: number, h: number) => {
    pen.fillStyle = colour;
    pen.fillRect(left, top, w, h);
  };
  oval('#b8b4a8', 0, 50, 22);
  box('#b8b4a8', -40, -26, 18, 34);
  box('#b8b4a8', 22, -26, 18, 34);
  oval('#8a8680', -2, 26, 11);
  box('#b8b4a8', 46, -8, 20, 12);
  box('#304050', 62, -6, 5, 8);
  const glow = pen.createLinearGradient(0, 18, 0, 34);
  glow.addColorStop(0, 'rgba(120, 220, 255, 1)');
  glow.addColorStop(1, 'rgba(120, 220, 255, 0)');
  pen.fillStyle = glow;
  // Painted last, so the glow lies over the lower edge of the hull. It has faded out completely at
  // 34, two units before the rectangle ends.
  pen.fillRect(-36, 18, 72, 18);
  pen.restore();
}
