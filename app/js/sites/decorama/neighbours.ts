import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Кира советует</h2>
<p>${elsewhere('pixelpaw', 'Pixelpaw')}: по-английски, но там КОШКА. Я перевела «paw» и потом ещё час ходила довольная!</p>
<p>${elsewhere('toonbarn', 'Toonbarn')}: у них тоже обои. Паша сказал, что линия нетвёрдая. Паша завидует!</p>
<p>${elsewhere('meshwright', 'Meshwright')}: чашка блестит как живая. Кто сделает мне такую же, но в горошек?</p>
<p>${elsewhere('brightwork', 'Brightwork')}: очень красиво, ничего не видно.</p>`;
