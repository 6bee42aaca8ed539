import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Под наблюдением</h2>
<p>${elsewhere('burrowtown', 'Объект «Балкон 14»', '/orbit/balkon-14')}. Гражданка З. еженощно направляет трубу вверх. Трубу проверили. Вверх тоже.</p>
<p>${elsewhere('marshlight', 'Объект «Болото»')}. Сотрудники утверждают, что делают игры.</p>
<p>${elsewhere('y2k', 'Объект «Час Ноль»')}. Ведётся обратный отсчёт. Что произойдёт после, знает холодильник.</p>
<p>${elsewhere('echomoss', 'Объект «Эхо»')}. Отвечает раньше, чем спросили.</p>`;
