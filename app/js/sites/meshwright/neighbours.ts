import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<section><h3>Links</h3>
<p>${elsewhere('poligon', 'Poligon')}: music videos made of triangles only. We approve of triangles.</p>
<p>${elsewhere('solderhall', 'Solderhall')}: read this before you buy a faster computer. <small>Потом всё равно купите.</small></p>
<p>${elsewhere('decorama', 'Decorama')}: they scanned a pair of trousers. Cloth is harder than ships.</p></section>`;
