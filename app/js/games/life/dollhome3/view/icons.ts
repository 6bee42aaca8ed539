/** Pictures of 24 × 24. One that begins with M and a digit and is never closed is drawn as a line, any other is filled. */
const paths: Readonly<Record<string, string>> = {
  // Needs.
  n_hunger: 'M7 3v7a2 2 0 0 0 4 0V3M9 12v9M17 3c-3 2-3 8 0 9v9',
  n_bladder: 'm12 3c4 5 6 8 6 11.500a6 6 0 0 1-12 0c0-3.500 2-6.500 6-11.500z',
  n_energy: 'm13 2-8 12h6l-1 8 9-13h-6z',
  n_social: 'M3 5h11v7H8l-3 3v-3H3V5M17 9h4v7h-2v3l-3-3h-5v-1',
  n_hygiene: 'M5 10a7 7 0 0 1 14 0M3 10h18M7 14v2M12 14v2M17 14v2M9 18v2M14 18v2',
  n_fun: 'M12 3a9 9 0 1 0 .1 0M8 9v1.500M16 9v1.500M7.500 14c2 3.500 7 3.500 9 0',
  // Notices and deeds.
  m_hand:
    'm8 21c-2-3-4-5-4-7 1-1 2 0 3 1v-9c0-2 2.500-2 2.500 0v5-7c0-2 2.500-2 2.500 0v7-6c0-2 2.500-2 2.500 0v6-4c0-2 2.500-2 2.500 0v8c0 4-2 6-3 6z',
  m_star: 'm12 2 3 6.500 7 .800-5.200 4.800 1.400 7-6.200-3.500-6.200 3.500 1.400-7-5.200-4.800 7-.800z',
  m_money: 'M12 3a9 9 0 1 0 .1 0M15 8c-3-2-7 0-5 2.500 1.500 1.500 4 1 5 3 1 2.500-3 4-6 2M12 5.500v13',
  m_heart: 'm12 21c-6-5-9-8-9-12 0-5 7-6 9-1.500 2-4.500 9-3.500 9 1.500 0 4-3 7-9 12z',
  m_broken: 'm12 21c-6-5-9-8-9-12 0-4 4-6 7-4l-1 4 4 2-2 4zm2-1 2-6-4-2 2-6c3-2 7 0 7 4 0 3-3 7-7 10z',
  m_angry: 'M12 3a9 9 0 1 0 .1 0M7 8l3 2M17 8l-3 2M8 17c2-3 6-3 8 0',
  m_sad: 'M12 3a9 9 0 1 0 .1 0M8 9v1M16 9v1M8 17c2-3 6-3 8 0',
  m_lips: 'm2 12c3-4 6-6 8-5l2 1 2-1c2-1 5 1 8 5-4 5-7 6-10 6s-6-1-10-6zm4 0c4 1 8 1 12 0-4-1-8-1-12 0z',
  m_ring: 'M12 9a6 6 0 1 0 .1 0M9 5l3-3 3 3-3 4-3-4',
  m_baby: 'M12 4a8 8 0 1 0 .1 0M9 11v1M15 11v1M9.500 15c1.500 2 3.500 2 5 0M12 4c-2-2 1-3 2-1',
  m_house: 'm12 2 10 9h-3v10h-5v-6h-4v6h-5v-10h-3z',
  m_briefcase: 'M3 8h18v12H3V8M9 8V5h6v3M3 13h18M11 13v2h2v-2',
  m_book: 'M4 5c3-1 6-1 8 1 2-2 5-2 8-1v13c-3-1-6-1-8 1-2-2-5-2-8-1V5M12 6v13',
  m_clock: 'M12 3a9 9 0 1 0 .1 0M12 7v5l4 2',
  m_phone: 'm5 3 4 1 1 5-2.500 2c1 3 3 5 5.500 6l2-2.500 5 1 1 4c-1 2-3 2-5 2-8-1-14-8-14-15 0-2 1-3 3-3.500z',
  m_party: 'M4 21l5-13 7 7-12 6M14 4v3M20 5l-3 3M19 12h3M10 4l1 1M16 10c3 0 3-3 6-3',
  m_fire: 'm12 2c1 4 7 7 7 13a7 7 0 0 1-14 0c0-3 2-4 3-7 1 1 2 2 2 3 2-2 3-5 2-9z',
  m_food: 'M3 14h18M5 14a7 7 0 0 1 14 0M12 7V5M2 18h20',
  m_cup: 'M5 8h12v7a5 5 0 0 1-5 5h-2a5 5 0 0 1-5-5V8M17 10c5-1 5 6 0 6M8 2v3M12 2v3',
  m_glass: 'M6 3h12l-6 9-6-9M12 12v8M8 21h8',
  m_bottle: 'M9 3h6v4l2 3v11H7V10l2-3V3M7 14h10',
  m_cake: 'M3 21h18v-8H3v8M3 17c3 2 3-2 6 0s3-2 6 0 3-2 6 0M12 13V8M12 5v1',
  m_gift: 'M4 11h16v10H4V11M3 7h18v4H3V7M12 7v14M12 7c-6 0-5-6 0 0 5-6 6 0 0 0',
  m_tree: 'm12 2 6 8h-3l5 7h-6v5h-4v-5h-6l5-7h-3z',
  m_leaf: 'm20 3c1 10-3 17-11 17-2 0-3-.500-4-1l-2 2-1-1 3-3c-3-8 5-14 15-14z',
  m_music: 'm9 4 11-2v14a3 3 0 1 1-2-3v-7l-7 1.500v11a3 3 0 1 1-2-3z',
  m_computer: 'M4 4h16v11H4V4M9 19h6M12 15v4M3 21h18',
  m_tv: 'M3 7h18v12H3V7M8 2l4 5 4-5M17 11v1M17 15v1',
  m_bed: 'M3 5v14M3 12h18v7M3 16h18M6 12V9h5v3',
  m_chair: 'M7 3v18M7 12h10v9M7 12V4M17 12v9',
  m_lamp: 'M8 3h8l3 8H5l3-8M12 11v9M8 21h8',
  m_trash: 'M5 7h14l-1.500 14h-11L5 7M3 7h18M9 4h6v3M10 11v6M14 11v6',
  m_broom: 'M19 3l-8 9M9 10l5 5c-1 4-5 6-10 6 0-5 2-9 5-11M7 16l-2 4M11 17l-3 3',
  m_talk: 'M3 4h18v12h-9l-5 5v-5H3V4M8 9h8M8 12h5',
  m_ear: 'M7 10a5 5 0 0 1 10 0c0 4-4 4-4 8 0 3-4 4-5 1M10 10c0-3 4-3 4 0-1 1-2 2-2 3',
  m_question: 'M8 8c0-6 9-5 8 0-.500 3-4 3-4 7M12 18v2',
  m_cat: 'M5 4l3 4h8l3-4v9a7 7 0 0 1-14 0V4M9 12v1M15 12v1M11 16h2M2 13h3M19 13h3',
  m_car: 'M2 16v-4l4-1 3-5h7l3 5 3 1v4H2M6 16a2 2 0 1 0 3 0M15 16a2 2 0 1 0 3 0',
  m_ghost: 'm12 2a8 8 0 0 1 8 8v12l-3-2-2.500 2-2.500-2-2.500 2-2.500-2-3 2v-12a8 8 0 0 1 8-8z',
  m_grave: 'm6 21v-12a6 6 0 0 1 12 0v12h3v2h-18v-2z',
  m_thief: 'm3 9c6-3 12-3 18 0 0 5-3 7-5.500 6-1-.500-2-2-3.500-2s-2.500 1.500-3.500 2c-2.500 1-5.500-1-5.500-6z',
  m_badge: 'm12 2 3 2h5v6c0 6-4 10-8 12-4-2-8-6-8-12v-6h5z',
  m_mask: 'M4 5c5 2 11 2 16 0v6c0 6-4 9-8 10-4-1-8-4-8-10V5M8 10h2M14 10h2M8 15c2 2 6 2 8 0',
  m_flag: 'M5 22V3M5 4c5-3 8 3 14 0v9c-6 3-9-3-14 0',
  m_med: 'm9 3h6v6h6v6h-6v6h-6v-6h-6v-6h6z',
  m_key: 'M8 12a4 4 0 1 0-.1 0M11 11l9 0M17 11v4M20 11v3',
  m_clover:
    'm12 12c-7 1-8-7-3-7 3 0 3 4 3 7 0-3 0-7 3-7 5 0 4 8-3 7 7-1 8 7 3 7-3 0-3-4-3-7 0 3 0 7-3 7-5 0-4-8 3-7zm0 0 1 10h-2z',
  m_cloud: 'm6 18a4.500 4.500 0 0 1 0-9 6 6 0 0 1 11.500-1 5 5 0 0 1 .500 10z',
  m_wave: 'M2 9c3-4 5 4 8 0s5 4 8 0 3 0 4 1M2 16c3-4 5 4 8 0s5 4 8 0 3 0 4 1',
  m_foot: 'M9 3c-4 0-4 6-2 9s4 1 4-2 1-7-2-7M15 10c4-1 4 5 3 8s-4 2-4-1-2-6 1-7',
  m_frame: 'M3 4h18v16H3V4M6 7h12v10H6V7M7 16l4-5 3 3 2-2 2 3',
  m_shirt: 'm8 3-6 4 2 5 3-1v10h10v-10l3 1 2-5-6-4c-1 3-7 3-8 0z',
  m_door: 'M6 21V3h12v18M3 21h18M14 12v1',
  m_box: 'M3 7l9-4 9 4v10l-9 4-9-4V7M3 7l9 4 9-4M12 11v10',
  m_zzz: 'M4 5h7l-7 7h7M13 12h7l-7 8h7',
  m_route: 'M5 19a2 2 0 1 0-.1 0M5 17C5 8 19 15 19 6M16 3l6 6M22 3l-6 6',
  b_seat: 'M7 3v18M7 12h10v9M3 3l18 18',
  // Skills.
  sk_cooking: 'M3 12h13v4a4 4 0 0 1-4 4H7a4 4 0 0 1-4-4v-4M16 13l6-3M7 4c-2 2 2 3 0 5M12 4c-2 2 2 3 0 5',
  sk_logic: 'M9 20h6M10 17c0-3-4-4-4-8a6 6 0 0 1 12 0c0 4-4 5-4 8h-4',
  sk_athletic: 'M3 9v6M6 7v10M6 12h12M18 7v10M21 9v6',
  sk_charisma: 'M12 3a9 9 0 1 0 .1 0M7 10c1-2 2-2 3 0M14 10c1-2 2-2 3 0M7 14h10c-1 5-9 5-10 0',
  sk_handiness: 'M14 7a5 5 0 0 1 6-4l-3 4 2 2 4-2c0 4-4 7-8 5l-8 9-3-3 10-11',
  sk_writing: 'M4 20l2-6L17 3l4 4L10 18l-6 2M14 6l4 4M4 22h16',
  sk_painting: 'M12 3a9 9 0 1 0 3 17c2-1-1-4 2-4 8 1 5-13-5-13M8 9v1M12 7v1M16 9v1M7 14v1',
  sk_music: 'M6 18a3 3 0 1 0 2-3V5l12-2v12a3 3 0 1 0 0 .1',
  sk_gardening: 'M12 21V9M12 12C5 12 4 7 4 4c5 0 8 3 8 8M12 9c0-4 3-6 8-6 0 4-3 7-8 7',
  sk_fishing: 'M3 12c5-7 11-6 15 0-4 6-10 7-15 0M18 12l4-4v8l-4-4M8 11v1',
  // Weather.
  w_clear: 'M12 7a5 5 0 1 0 .1 0M12 1v3M12 20v3M1 12h3M20 12h3M4 4l2 2M18 18l2 2M20 4l-2 2M4 20l2-2',
  w_cloudy: 'm6 19a4.500 4.500 0 0 1 0-9 6 6 0 0 1 11.500-1 5 5 0 0 1 .500 10z',
  w_rain: 'M6 14a4 4 0 0 1 0-8 6 6 0 0 1 11-1 4.500 4.500 0 0 1 1 9M8 17l-1 4M12 17l-1 4M16 17l-1 4',
  w_storm: 'M6 13a4 4 0 0 1 0-8 6 6 0 0 1 11-1 4.500 4.500 0 0 1 1 9M13 11l-4 6h4l-2 6',
  w_moon: 'm15 2a10 10 0 1 0 7 14c-8 2-13-6-7-14z',
  // Buttons.
  b_live: 'm12 2 7 10-7 10-7-10z',
  b_buy: 'M3 9h18M5 9v8M19 9v8M5 13h14M6 9V5h12v4',
  b_build: 'M14 7a5 5 0 0 1 6-4l-3 4 2 2 4-2c0 4-4 7-8 5l-8 9-3-3 10-11',
  b_map: 'M3 6l6-3 6 3 6-3v15l-6 3-6-3-6 3V6M9 3v15M15 6v15',
  b_menu: 'M4 6h16M4 12h16M4 18h16',
  b_plus: 'M12 4v16M4 12h16',
  b_minus: 'M4 12h16',
  b_up: 'M4 15l8-8 8 8',
  b_down: 'M4 9l8 8 8-8',
  b_left: 'M20 12a8 8 0 1 1-3-6M17 2v5h-5',
  b_right: 'M4 12a8 8 0 1 0 3-6M7 2v5h5',
  b_pause: 'm6 4h4v16h-4zm8 0h4v16h-4z',
  b_speed1: 'm7 4 12 8-12 8z',
  b_speed2: 'm4 4 8 8-8 8zm8 0 8 8-8 8z',
  b_speed3: 'm2 5 7 7-7 7zm7 0 7 7-7 7zm7 0 7 7-7 7z',
  b_wall: 'M3 5h18v14H3V5M3 10h18M3 15h18M9 5v5M15 10v5M9 15v4',
  b_wallcut: 'M3 19V9h6v5h12v5H3',
  b_walldown: 'M3 19v-4h18v4H3',
  b_roof: 'M2 13l10-8 10 8M5 13v7h14v-7',
  b_room: 'M4 4h16v16H4V4M10 20v-5M14 20v-5',
  b_fence: 'M5 21V6l2-3 2 3v15M15 21V6l2-3 2 3v15M2 10h20M2 16h20',
  b_door: 'M6 21V3h12v18M3 21h18M14 12v1',
  b_window: 'M4 4h16v16H4V4M12 4v16M4 12h16',
  b_paint: 'M4 4h14v6H4V4M18 7h3v6h-9v3M10 16h4v6h-4v-6',
  b_floor: 'M3 3h18v18H3V3M3 12h18M12 3v9M8 12v9M16 12v9',
  b_terrain: 'M2 19l6-9 4 5 3-4 7 8H2M17 5a2 2 0 1 0 .1 0',
  b_stairs: 'M3 20h5v-5h5v-5h5V5h4',
  b_hammer: 'M13 8l-9 10 3 3 9-10M10 5l5-2 6 6-3 3-8-7',
  b_hand:
    'M8 21c-2-3-4-5-4-7 1-1 2 0 3 1V6c0-2 2-2 2 0v5M9 11V4c0-2 3-2 3 0v7M12 11V5c0-2 3-2 3 0v6M15 12V8c0-2 3-2 3 0v7c0 4-2 6-3 6',
  b_x: 'M5 5l14 14M19 5L5 19',
  b_dice: 'M4 4h16v16H4V4M8 8v1M16 8v1M12 12v1M8 16v1M16 16v1',
};

/**
 * The names come in the order of the table and are gathered once, when the module loads. A picture
 * added above turns up here without further work.
 */
export const iconNames = Object.keys(paths);

/**
 * Gives the picture as markup in a string. The size alters just the width and height, while the
 * path keeps its 24 units, so one table serves every size. With currentColor the picture takes on
 * the text colour of whatever surrounds it, and `more` holds further class names.
 */
export function iconSVG(name: string, size = 20, colour = 'currentColor', more = ''): string {
  // An unknown name gives the star instead of a failure. The star must therefore stay in the
  // table, here and for paintIcon.
  const path = paths[name] ?? paths.m_star!;
  // Case matters in both tests. "M4 12h16" has a capital M before a digit and no z, so it is a
  // line; "m7 4 12 8-12 8z" fails on both counts and is filled. A single z anywhere turns the
  // whole picture into a filled one, even if its other strokes are open.
  const isLine = !path.includes('z') && /M\d/.test(path);
  // A line needs fill="none", since SVG otherwise fills the space inside an open path with black.
  // The stroke width counts in units of the viewBox and shrinks with the picture: at size 20 it is
  // 2 × 20 / 24, about 1.7 pixels.
  const paint = isLine ? `fill="none" stroke="${colour}" stroke-width="2" stroke-linecap="round"` : `fill="${colour}"`;
  // The space before `more` is written only when there is something to add: "big" gives the class
  // "dhm3i big", nothing gives "dhm3i".
  return `<svg class="dhm3i${more ? ` ${more}` : ''}" width="${size}" height="${size}" viewBox="0 0 24 24"><path d="${path}" ${paint}/></svg>`;
}

/**
 * Paths already parsed, so that a picture painted in frame after frame is read from text just
 * once. A Path2D holds shape alone, no colour or size, so one entry serves every call. The map
 * can't outgrow the number of different paths in the table.
 */
const drawn = new Map<string, Path2D>();
/** The same on a canvas, around a point. */
export function paintIcon(
  pen: CanvasRenderingContext2D,
  name: string,
  x: number,
  y: number,
  size: number,
  colour: string,
): void {
  // The star steps in for an unknown name, just as in iconSVG, so markup and canvas agree on what
  // is shown.
  const text = paths[name] ?? paths.m_star!;
  // The key is the path text and not the name. Names with the same drawing, such as m_door and
  // b_door, share an entry, and all unknown names share that of the star.
  let path = drawn.get(text);
  if (!path) drawn.set(text, (path = new Path2D(text)));
  // Saved because the shift, scale, colours and line settings below would otherwise leak into
  // whatever the caller draws next.
  pen.save();
  // Shift first, then scale. For size 48 around (100, 100) the corner goes to (76, 76) and the
  // scale is 2, so the middle of the picture at (12, 12) lands on 76 + 24 = 100. The other way
  // round, the shift itself would be scaled.
  pen.translate(x - size / 2, y - size / 2);
  pen.scale(size / 24, size / 24);
  // Both colours are set, since only the test below settles whether the path is filled or stroked.
  pen.fillStyle = colour;
  pen.strokeStyle = colour;
  // Measured before scaling, so it grows with the picture: 2.2 at size 24, 4.4 at size 48.
  pen.lineWidth = 2.2;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  // The same test as in iconSVG. The two must change together, or a picture would be a line in one
  // place and a filled shape in the other.
  if (!text.includes('z') && /M\d/.test(text)) pen.stroke(path);
  else pen.fill(path);
  // Undoes the shift and scale, too; without it each further picture would be moved and scaled on
  // top of the last.
  pen.restore();
}
