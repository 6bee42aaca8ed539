/** A round thing of a sign. */
const o = (x: number, y: number, r: number): string =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;

/** What one sees on the button of each ability, 24 by 24: what is filled, and what is only drawn. */
export const abilitySigns: Readonly<Record<string, readonly [solid: string, lines: string]>> = {
  // A trolley, a receiver, a mop, a shield, a helmet that is knocked at
  b_shove: [o(10, 19, 1.8) + o(17, 19, 1.8), 'M2 4h3l3.5 10.5h9L20.5 7H6'],
  b_call: ['M6 2l4 5-2 3c1 3 3 5 6 6l3-2 5 4c0 2-2 4-4 4C9 22 2 15 2 6c0-2 2-4 4-4z', ''],
  b_sweep: ['M8 11l8 5-4 6c-4 0-8-2-10-5z', 'M19 2l-7 11'],
  b_brace: ['M12 5v15c-4-2-6-5-6-9V7z', 'M12 2l8 3v6c0 5-3 9-8 11-5-2-8-6-8-11V5z'],
  b_helm: ['M4 17a8 8 0 0 1 16 0z', 'M2 20h20M12 2v3M4 4l2 3M20 4l-2 3'],
  b_charge: ['', 'M8 5l7 7-7 7M15 5l7 7-7 7M2 8h3M1 12h6M2 16h3'],
  b_train: [o(9, 14, 1.3) + o(15, 14, 1.3), 'M5 3h14v14H5zM8 6h8v4H8zM7 18l-3 4M17 18l3 4'],
  b_tag: [o(17, 7, 1.6), 'M21 3v9l-5 5-3-2-1 3-3 0-1 3-5-5L13 3z'],
  b_cover: ['M2 12a10 10 0 0 1 20 0z', 'M12 12v7a2.3 2.3 0 0 0 4.6 0'],
  b_lunch: ['M2 12h20c0 6-4 9-10 9S2 18 2 12z', 'M8 9c-2-2 2-3 0-6M15 9c-2-2 2-3 0-6'],
  // Lightning, a click, a flat-iron, a cable, an arc, the sign for earth
  s_bolt: ['M14 1L4 14h7l-2 9L20 9h-8z', ''],
  s_snap: [o(12, 12, 2), 'M12 2v5M12 17v5M2 12h5M17 12h5M5 5l3 3M16 16l3 3M19 5l-3 3M8 16l-3 3'],
  s_singe: ['M2 19h20l-2-9H11c-5 0-9 4-9 9z', 'M10 9V5h8l2 5'],
  s_cable: ['M12 6h8v5a4 4 0 0 1-8 0z', 'M14 5V2M18 5V2M16 15v2c0 5-5 5-5 1s-7-4-7 1 2 3 3 3'],
  s_arc: [o(4, 19, 2) + o(11, 19, 2) + o(20, 17, 2), 'M4 16C4 7 10 7 11 16M11 15c0-14 9-12 9-1'],
  s_ground: ['', 'M12 2v9M3 11h18M6 15h12M10 19h4'],
  s_storm: ['M13 4l-5 7h4l-1 5 5-7h-4z', 'M8 18c0-3-4-5-4-9a8 8 0 0 1 16 0c0 4-4 6-4 9zM9 22h6'],
  s_damp: ['M5 9h3v6H5z', 'M2 6h17v12H2zM22 10v4'],
  s_over: [o(12, 17, 2.2), 'M3 19a10 10 0 1 1 18 0M12 17l5-8'],
  s_socket: [o(8.5, 12, 1.8) + o(15.5, 12, 1.8), o(12, 12, 10)],
  // A seam, a needle, tea, a patch, a reel, two seams, a quilt
  m_stitch: ['', 'M2 12h20M4 8l4 8M8 8l-4 8M16 8l4 8M20 8l-4 8'],
  m_needle: ['M2 22L15 7l2 2z', `${o(18, 6, 2.6)}M18 6c-7-7-10 4-15-1`],
  m_tea: [
    'M3 9h14v7a5 5 0 0 1-5 5H8a5 5 0 0 1-5-5z',
    'M17 11h2a2.5 2.5 0 0 1 0 6h-2M8 6c-2-1 1-2 0-4M12 6c-2-1 1-2 0-4',
  ],
  m_patch: ['M7 7h10v10H7z', 'M9 3v3M15 3v3M9 18v3M15 18v3M3 9h3M3 15h3M18 9h3M18 15h3'],
  m_thread: ['M7 7h8v10H7z', 'M4 3h14M4 21h14M7 3v18M15 3v18M15 15c6 0 2-8 7-8'],
  m_both: ['M12 22l-5-5a2.6 2.6 0 0 1 5-2 2.6 2.6 0 0 1 5 2z', 'M2 4h4M10 4h4M18 4h4M2 9h4M10 9h4M18 9h4'],
  m_quilt: ['M3 3h6v6H3zM15 3h6v6h-6zM9 9h6v6H9zM3 15h6v6H3zM15 15h6v6h-6z', 'M3 3h18v18H3z'],
  // A tub, three who are seen to, an alarm clock
  m_wash: ['M2 12h20l-3 10H5z', o(7, 7, 2) + o(13, 4, 2.5) + o(18, 8, 1.2)],
  m_round: [
    o(5, 11, 2.4) + o(12, 6, 2.8) + o(19, 11, 2.4),
    'M1 20a4 4 0 0 1 8 0M7 15a5 5 0 0 1 10 0M15 20a4 4 0 0 1 8 0',
  ],
  m_wake: ['', `${o(12, 13, 7.5)}M12 8v5l3 2M3 7l5-5M21 7l-5-5M7 19l-2 3M17 19l2 3`],
  // A mark that one looks at, and a paw that was here
  r_focus: [o(12, 12, 2.4), `${o(12, 12, 7)}M12 1v6M12 17v6M1 12h6M17 12h6`],
  r_dash: [
    'M6 18c0-4 3-6 6-6s6 2 6 6-3 4-6 3c-3 1-6 1-6-3z' + o(4, 11, 2) + o(9, 6, 2.3) + o(15, 6, 2.3) + o(20, 11, 2),
    '',
  ],
};
