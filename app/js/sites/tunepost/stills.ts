/**
 * Draws the small pictures that stand for clips, as SVG text to be set into a page. The drawings
 * are built once, when the module loads, and are looked up by clip id when one is asked for. Each
 * row here is the left edge, top edge and width of a building: [26, 60, 30] becomes a dark block
 * 60 units tall from x 26 to 56, with lit windows at 31, 69 and 39, 80. The second window ends 17
 * units from the left edge, so a narrower roof would leave it hanging in the sky.
 */
const roofs = [
  [0, 78, 26],
  [26, 60, 30],
  [56, 84, 20],
  [76, 52, 34],
  [110, 72, 24],
  [134, 62, 26],
] as const;

/** A frame of each clip, 160 × 120; some of them move a little. */
const stills: Record<string, string> = {
  sleepless:
    '<rect width="160" height="120" fill="#5a2c26"/><path d="M14 14h132v62H14z" fill="#12142e"/><path d="M58 14v62M102 14v62M14 45h132" stroke="#2a2c34" stroke-width="3"/>' +
    '<g font-family="Arial" font-weight="900" font-size="25" fill="none" stroke-width="1.6"><text x="24" y="42" stroke="#ff3a6a">НЕ</text><text x="76" y="42" stroke="#3ad8ff">СПИ</text></g>' +
    '<circle cx="80" cy="72" r="10" fill="#e8b48e"/><path d="M70 70q10-14 20 0v-4q-10-12-20 0zM75 76h10" fill="#1e161c" stroke="#1e161c" stroke-width="2"/><path d="M62 120l5-34h26l5 34z" fill="#f4ead2"/><path d="M76 86l4 12 4-12z" fill="#e8305a"/><path d="M56 120V78" stroke="#c8ccd4" stroke-width="2"/><circle cx="56" cy="76" r="5" fill="#c8ccd4"/>',
  bowls:
    '<rect width="160" height="120" fill="#161a44"/><circle cx="122" cy="34" r="20" fill="#dff09a"/><path d="M122 14v-8M113 7h18" stroke="#8aa45a" stroke-width="3"/>' +
    '<path d="M22 58a56 50 0 0 1 108 0" fill="none" stroke="#ff6a5a" stroke-width="4"/><path d="M27 60a51 45 0 0 1 98 0" fill="none" stroke="#ffd24a" stroke-width="4"/>' +
    '<path d="M62 60h30v6H62zM70 50h14v10H70z" fill="#6a6a8a"/><circle cx="77" cy="44" r="6" fill="#3a2a5a"/>' +
    [0, 1, 2, 3, 4, 5]
      .map(
        (at) =>
          `<path d="M${66 + (at % 2)} ${68 + at * 9}h22l-4 8h-14z" fill="${['#f4f0e6', '#d8382c', '#f4f0e6', '#2c5aa8', '#e8a83a', '#f4f0e6'][at]}"/>`,
      )
      .join(''),
  roofs:
    `<rect width="160" height="120" fill="#2a1c4c"/><circle cx="124" cy="26" r="13" fill="#f7e6a8"/>${roofs.map(([x, y, wide]) => `<path d="M${x} ${y}h${wide}v60h-${wide}z" fill="#120b26"/><path d="M${x + 5} ${y + 9}h4v5h-4zM${x + 13} ${y + 20}h4v5h-4z" fill="#ffd24a"/>`).join('')}` +
    '<g class="tunepost-fly"><path d="M34 30l26-12 24 14-25-4z" fill="#e8603c"/><path d="M57 29v9M52 38h11v10H52z" stroke="#cfd6dc" fill="#9aa6b0"/><path d="M54 42h2M59 42h2" stroke="#c6ff00" stroke-width="2"/></g>',
  july:
    '<rect width="160" height="70" fill="#8fd0e8"/><path d="M0 70h160v50H0z" fill="#c9b98a"/><path d="M0 96h160" stroke="#6b4a34" stroke-width="4" stroke-dasharray="12 6" class="tunepost-run"/><path d="M6 30h112q16 4 18 30v14H6z" fill="#c8322b"/><path d="M14 38h18v14H14zM40 38h18v14H40zM66 38h18v14H66zM92 38h18v14H92z" fill="#fff3c0"/>' +
    '<g class="tunepost-hop" fill="#1b2430"><circle cx="50" cy="84" r="4"/><path d="M50 88l-3 12-6 8M47 100l8 7M49 92l9-3" stroke="#1b2430" stroke-width="3" fill="none"/><circle cx="78" cy="82" r="4"/><path d="M78 86l-2 12-7 7M76 98l8 8M77 90l10 1" stroke="#1b2430" stroke-width="3" fill="none"/></g>',
  moon: '<rect width="160" height="120" fill="#0c1018"/><path d="M0 92h160v28H0z" fill="#1c140e"/><circle cx="80" cy="52" r="40" fill="#f7e6a8" opacity=".35" class="tunepost-glow"/><path d="M62 58h36l-5 40H67z" fill="#59616a"/><path d="M62 58q18-34 36 0" fill="none" stroke="#59616a" stroke-width="3"/><ellipse cx="80" cy="58" rx="18" ry="5" fill="#fff6d0" class="tunepost-glow"/>',
  ants: '<rect width="160" height="120" fill="#0a0906"/><path d="M110 84l14-8 14 8-14 8z" fill="#e8e6da"/><g class="tunepost-run" stroke="#4a4030" stroke-width="2" fill="none"><path d="M20 90h5m3 0h5m3 0h6M52 86h5m3 0h5m3 0h6M84 90h5m3 0h5m3 0h6"/></g><text x="80" y="112" text-anchor="middle" fill="#ffef5a" font-size="10">[идут]</text>',
  askold:
    '<rect width="160" height="120" fill="#f0a8c0"/><path d="M0 96q40-14 80 0t80 0v24H0z" fill="#b06a8c"/><g class="tunepost-fly"><path d="M50 40q20-14 44-2l14-6-8 14q-26 12-50-6z" fill="#fff"/><circle cx="48" cy="36" r="7" fill="#f2c49a"/><path d="M42 32q6-9 13 0" stroke="#e6b800" stroke-width="4" fill="none"/></g><path d="M72 102q12-5 26 0M85 100L96 60" stroke="#6a3a54" stroke-width="3" fill="none"/>',
};

/**
 * The drawings hold only inner shapes in a 160 by 120 space, and this adds the frame they share.
 * An id without a drawing still gives a frame of the same size, only empty, so the layout around
 * it does not shift. The viewBox scales a whole drawing together if a stylesheet resizes the
 * element. Parts meant to move only carry a class, since the markup has no animation of its own.
 * The result is markup and must not be escaped; without an xmlns attribute it suits inline HTML,
 * not a separate SVG file.
 */
export const still = (id: string): string =>
  `<svg class="tunepost-still" width="160" height="120" viewBox="0 0 160 120">${stills[id] ?? ''}</svg>`;
