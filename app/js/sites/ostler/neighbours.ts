import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<div class="ostler-box"><h2>Соседи</h2><p>${elsewhere('marshlight', 'Marshlight')}. Их болото начинается сразу за нашим забором. Забор их, кстати.</p>
<p>${elsewhere('vordex', 'Vordex')}. Перевели Resonant. Гидеон прочитал и дописал учёным две фразы до точки. Учёные попросили вернуть как было.</p>
<p>${elsewhere('solderhall', 'Solderhall')}. Меряют, сколько кадров даёт наша игра. Мы туда заходим в темноте.</p></div>`;
