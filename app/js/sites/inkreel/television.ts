import { escape } from '#lib/escape.ts';
import { drawScene, type Scene } from './figures.ts';

/** The television over every page; `lines` is what is drawn over the picture. */
export const television = (scene: Scene, timecode: string, lines: string): string =>
  `<svg class="ikr-tv" width="760" height="304" viewBox="0 0 760 304"><rect x="1" y="1" width="758" height="302" rx="16" fill="#2b2a30" stroke="#0c0c10" stroke-width="2"/>` +
  `<rect x="14" y="12" width="732" height="272" rx="20" fill="#0c0c10"/><clipPath id="ikr-glass"><rect x="20" y="18" width="720" height="260" rx="16"/></clipPath><pattern id="ikr-rows" width="4" height="3" patternUnits="userSpaceOnUse"><path d="M0 0h4v1H0z" fill="#000"/></pattern>` +
  `<g clip-path="url(#ikr-glass)"><g transform="translate(20 18)">${drawScene(scene)}<path class="ikr-track" d="M0 0h720v16H0z" fill="#fff" opacity=".16"/><path d="M0 0h720v260H0z" fill="url(#ikr-rows)" opacity=".22"/>` +
  `<text x="22" y="30" class="ikr-osd">► PLAY</text><text x="698" y="30" text-anchor="end" class="ikr-osd ikr-clock">${escape(timecode)}</text><g data-lines>${lines}</g></g></g>` +
  `<text x="380" y="298" text-anchor="middle" fill="#a8a8b0" font-family="Arial, sans-serif" font-size="10" letter-spacing="3">INKREEL</text><circle cx="700" cy="294" r="3" fill="#ff3c2c"/></svg>`;
