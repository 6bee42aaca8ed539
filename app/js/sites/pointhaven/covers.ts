/** The picture on the box of each game, drawn on 90 × 110; the first colour is that of the box. */
const covers: Record<string, readonly [box: string, art: string]> = {
  shockwire: [
    '#27306b',
    '<rect x="18" y="34" width="54" height="42" rx="4" fill="#7a4a24"/><rect x="23" y="39" width="36" height="31" fill="#cfe8ff"/><g fill="none" stroke="#d02c5c" stroke-width="3"><circle cx="41" cy="54" r="4"/><circle cx="41" cy="54" r="10"/></g><path d="M34 34 26 20M54 34l9-15" stroke="#ddd" stroke-width="2"/><rect x="63" y="44" width="5" height="5" fill="#fd6"/>',
  ],
  laughbox: [
    '#b13a2e',
    '<path d="M28 48h34v28H28z" fill="#fff"/><path d="M32 52h10v9H32zM50 62h12v12H50z" fill="#222"/><path d="M33 34h24l7 16H26z" fill="#f5c93c"/><path d="M36 76v12M54 76v12" stroke="#fff" stroke-width="5"/><rect x="38" y="64" width="14" height="9" fill="#f6a8a8"/>',
  ],
  fumblecrate: [
    '#1e5a3c',
    '<rect x="24" y="30" width="42" height="58" rx="4" fill="#fff"/><circle cx="37" cy="48" r="5" fill="#8a5a30"/><circle cx="53" cy="48" r="5" fill="#8a5a30"/><circle cx="45" cy="57" r="13" fill="#a8713f"/><path d="M32 47h26l-4-9H36z" fill="#222"/><path d="M40 56h2m7 0h2" stroke="#111" stroke-width="3"/><path d="M41 64h8" stroke="#111" stroke-width="2"/><text x="27" y="41" font-size="10" fill="#c22">A</text>',
  ],
  oathbreak: [
    '#8a2130',
    '<path d="M30 90V62l-8-4 4-12h38l4 12-8 4v28z" fill="#b9b7ae"/><rect x="33" y="22" width="24" height="24" fill="#cfcdc3"/><path d="M28 24h34M34 10h22v13H34z" fill="#2b3f8c" stroke="#2b3f8c" stroke-width="4"/><path d="M38 33h4m6 0h4M39 41h12" stroke="#555" stroke-width="3"/>',
  ],
  glasswake: [
    '#0d5d74',
    '<g stroke="#59e0d0" opacity=".7"><path d="M0 84h90M0 94h90M45 74 10 110M45 74v36M45 74l35 36"/></g><rect x="18" y="40" width="54" height="24" rx="8" fill="#e8f4ff"/><rect x="23" y="45" width="19" height="14" fill="#ff4fa0"/><rect x="48" y="45" width="19" height="14" fill="#43f08c"/>',
  ],
  lunewick: [
    '#11131f',
    '<circle cx="46" cy="54" r="27" fill="#e9e4c8"/><g fill="#c3bd9d"><circle cx="36" cy="46" r="5"/><circle cx="56" cy="64" r="7"/><circle cx="54" cy="42" r="3"/></g><path d="M22 88q22-46 50-54" fill="none" stroke="#f25a78" stroke-width="3"/><path d="M25 90q22-46 50-54" fill="none" stroke="#62d56a" stroke-width="3"/><path d="M12 24h2m60-4h2M10 70h2" stroke="#fff" stroke-width="2"/>',
  ],
  frostledger: [
    '#2d6fae',
    '<path d="M0 84q24-14 46-4t44-6v44H0z" fill="#fff"/><rect x="28" y="50" width="34" height="28" fill="#c0262c"/><path d="M42 50h6v28h-6zM28 60h34v5H28z" fill="#f5d24a"/><path d="M45 50q-14-15-3-15 6 1 3 15 9-15 13-11 3 8-13 11" fill="#f5d24a"/><path d="M12 22h3m16 10h3m38-14h3m4 24h3M12 52h3" stroke="#fff" stroke-width="3"/>',
  ],
  stonebrow: [
    '#d87a2a',
    '<path d="M12 78 36 38h14l26 40z" fill="#6d3d2a"/><path d="M36 38h14l-4 12-6-4z" fill="#ffd23c"/><path d="M0 78h90v40H0z" fill="#1f7fa0"/><path d="M56 46h18l2 40H54z" fill="#8f8a80"/><path d="M57 56h16M60 72h10" stroke="#3c3933" stroke-width="4"/><path d="M43 32q-4-8 2-14t0-12" fill="none" stroke="#eee" stroke-width="3"/>',
  ],
  clockway: [
    '#5a3d22',
    '<circle cx="45" cy="54" r="28" fill="#f1e2ba" stroke="#d4a52a" stroke-width="4"/><path d="M45 54V34M45 54l-13 9" stroke="#222" stroke-width="3"/><path d="M45 30v4m0 40v4M21 54h4m40 0h4" stroke="#222" stroke-width="2"/><text x="31" y="96" font-size="13" font-weight="bold" fill="#f1e2ba">1931</text>',
  ],
  orbalis: [
    '#183a57',
    '<path d="M0 74q22-9 45 0t45 0v44H0z" fill="#2f7fa6"/><path d="M34 72 45 28l13 44z" fill="#f3ead2"/><path d="M24 72h44l-8 12H33z" fill="#7c4d27"/><circle cx="70" cy="24" r="9" fill="#ffd66b"/>',
  ],
  tallowquest: [
    '#3a2a4e',
    '<path d="M12 88V52h8v-8h8v8h34v-8h8v8h8v36z" fill="#6d5a86"/><path d="M40 88V68h10v20z" fill="#1c1228"/><rect x="42" y="32" width="7" height="16" fill="#f4ecd0"/><path d="M45 17q7 9 0 14-7-5 0-14" fill="#ffc53c"/>',
  ],
};

/**
 * Returns a box as SVG markup, its side and front drawn in a space of 100 × 124. Width sets the
 * size on the page and the height follows from it: 90 gives 111.6, rounded to 112. The title goes
 * straight into an attribute and into the text, so it must come ready for markup; a double quote
 * in it would end the label early.
 */
export function cover(id: string, title: string, width = 90): string {
  // A game without a picture still gets a box: plain grey, with its name on top.
  const [box, art] = covers[id] ?? ['#444', ''];
  // The front has room for a short name only, so the series in front and the year mark are cut:
  // Caseworks 3: Lunewick becomes Lunewick, and Clockway 98 becomes Clockway. The aria-label keeps
  // the full title.
  const name = title.replace(/^(Caseworks \d+|Farstrand): /, '').replace(' 98', '');
  // Later shapes cover earlier ones, so the order matters: side, front, picture, dark band, name.
  // The picture is moved by 9 and 4 to sit within the front, which runs from 8 to 100. The band is
  // 17 high and therefore hides the top 13 units of the picture, so nothing important should be
  // drawn there. A name of 12 letters or more is fitted to 84 units to stay inside the front's 92;
  // one of 11, such as Frostledger, keeps its natural width.
  return (
    `<svg class="pointhaven-cover" width="${width}" height="${Math.round((width * 124) / 100)}" viewBox="0 0 100 124" role="img" aria-label="${title}">` +
    `<path d="M0 4 8 0v120l-8 4z" fill="#0006"/><rect x="8" width="92" height="120" fill="${box}"/><g transform="translate(9 4)">${art}</g>` +
    `<path d="M8 0h92v17H8z" fill="#000a"/><text x="54" y="12" text-anchor="middle" font-family="Arial, Arimo, sans-serif" font-size="11" font-weight="bold" fill="#ffe27a" ${name.length > 11 ? 'textLength="84" ' : ''}>${name}</text></svg>`
  );
}
