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

export const still = (id: string): string =>
  `<svg class="tunepost-still" width="160" height="120" viewBox="0 0 160 120">${stills[id] ?? ''}</svg>`;
