/** A lock at low water: two gates, a boat that waits, and the keeper's cat. */
export const lock = `<svg class="tl-lock" viewBox="0 0 150 56" width="150" height="56" shape-rendering="crispEdges">
<path fill="#cfe4e0" d="M0 0h150v56H0z"/><path fill="#fff" d="M14 8h18v3H14zM20 5h8v3h-8zM96 12h22v3H96zM104 9h8v3h-8z"/>
<path fill="#3a8c96" d="M0 26h52v30H0z"/><path fill="#2c6f7a" d="M52 40h98v16H52z"/><path fill="#7cc0c4" d="M4 28h12v1H4zM26 31h14v1H26zM62 43h12v1H62zM112 45h16v1h-16z"/>
<path fill="#5a4030" d="M50 16h6v40h-6zM134 16h6v40h-6z"/><path fill="#8a6648" d="M51 16h2v40h-2zM135 16h2v40h-2zM44 14h18v3H44zM128 14h18v3h-18z"/>
<path fill="#b8402c" d="M76 36h38l-5 8H81z"/><path fill="#f0e4c8" d="M88 28h14v8H88z"/><path fill="#24404a" d="M91 30h3v3h-3zM97 30h3v3h-3z"/><path fill="#24404a" d="M103 24h3v12h-3z"/><path fill="#d8d8d0" d="M104 20h5v3h-5zM108 16h7v3h-7z"/>
<path fill="#242424" d="M24 20h10v5H24zM32 16h5v5h-5zM32 14h2v2h-2zM35 14h2v2h-2zM20 17h2v5h-2zM22 21h2v2h-2zM25 25h2v1h-2zM31 25h2v1h-2z"/><path fill="#e8c040" d="M33 18h1v1h-1zM35 18h1v1h-1z"/></svg>`;
