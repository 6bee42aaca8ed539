import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2 class="vordex-h">Переводим соседей</h2><table><tr><th>Было</th><th>Стало</th></tr>
<tr><td>${elsewhere('ostler', 'Ostler')}</td><td>Конюх. Владелец письменно согласен.</td></tr>
<tr><td>${elsewhere('pointhaven', 'Pointhaven')}</td><td>Порт Тычок. Звонили, просили не надо.</td></tr>
<tr><td>${elsewhere('glitchpress', 'Glitchpress')}</td><td>Печать с изъяном. Им понравилось.</td></tr>
<tr><td>${elsewhere('knowlary', 'Knowlary')}</td><td>Знайка. Оказалось, занято.</td></tr></table>`;
