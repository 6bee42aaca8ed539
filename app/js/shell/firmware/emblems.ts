/** The firmware maker's mark: a sun that comes up over the edge of a chip. */
export const emblem = `<svg class="bios-emblem" viewBox="0 0 32 32" shape-rendering="crispEdges" aria-hidden="true">
<path fill="#a50" d="M15 0h2v5h-2zM4 5h2v2h2v2H6V7H4zM26 5h2v2h-2v2h-2V7h2zM0 15h5v2H0zM27 15h5v2h-5z"/>
<path fill="#ff5" d="M12 7h8v2h3v2h2v3h2v4H5v-4h2v-3h2V9h3z"/>
<path fill="#fff" d="M12 10h5v1h-5zM10 11h3v2h-3z"/>
<path fill="#0a0" d="M2 20h28v9H2z"/><path fill="#5f5" d="M2 20h28v1H2z"/>
<path fill="#aaa" d="M5 29h2v3H5zM10 29h2v3h-2zM15 29h2v3h-2zM20 29h2v3h-2zM25 29h2v3h-2z"/>
</svg>`;

/** The mark of machines that save power: hills at night, and a light left on. */
export const energyMark = `<svg class="bios-energy" viewBox="0 0 150 72" aria-hidden="true">
<g fill="none" stroke-width="4"><path stroke="#5ff" d="M14 46a46 40 0 0 1 92 0"/><path stroke="#0aa" d="M24 46a36 31 0 0 1 72 0"/>
<path stroke="#055" d="M34 46a26 22 0 0 1 52 0"/></g>
<path fill="#5f5" d="M0 48c14-19 42-19 64 0z"/><path fill="#0a0" d="M30 48c24-3 34-21 57-21s37 18 63 21z"/>
<path fill="#ff5" d="M118 2l3.500 9.500h10l-8 6 3 9.500-8.500-6-8.500 6 3-9.500-8-6h10z"/>
<text x="2" y="69" textLength="146" lengthAdjust="spacingAndGlyphs" font-size="22" fill="#ff5">WattKeeper</text>
</svg>`;
