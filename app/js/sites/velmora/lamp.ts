/** A reading lamp over the edge of an upper berth: the wiki's mark. */
export const lamp = `<svg class="vm-lamp" viewBox="0 0 64 56" width="64" height="56" shape-rendering="crispEdges">
<path fill="#4c1a28" d="M0 0h64v56H0z"/><path fill="#6a2a38" d="M0 40h64v16H0z"/><path fill="#8a4048" d="M0 40h64v3H0z"/>
<path fill="#f8dc90" opacity=".35" d="M20 22h24l14 34H6z"/><path fill="#f8dc90" opacity=".4" d="M24 22h16l8 34H16z"/>
<path fill="#d8a048" d="M22 12h20v4h3v6H19v-6h3z"/><path fill="#fff2c0" d="M26 22h12v4H26z"/><path fill="#b07830" d="M30 0h4v12h-4z"/>
<path fill="#f4e8d0" d="M18 44h13v8H18zM33 44h13v8H33z"/><path fill="#b8a080" d="M20 46h9v1h-9zM20 48h9v1h-9zM35 46h9v1h-9zM35 48h7v1h-7z"/></svg>`;
