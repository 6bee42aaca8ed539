import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<table>
<tr><td>${elsewhere('burrowtown', 'BURROW.NODE')}</td><td>НАШ ХОСТИНГ. ФОНЫ НЕ КОММЕНТИРУЕМ.</td></tr>
<tr><td>${elsewhere('decorama', 'DECORAMA.NODE')}</td><td>ЦВЕТОВ: 256. ТРЕБОВАЛОСЬ: 2.</td></tr>
<tr><td>${elsewhere('solderhall', 'SOLDER.NODE')}</td><td>СЕТКА ОТСУТСТВУЕТ. ИЗМЕРЕНИЯ ВЕРНЫ.</td></tr>
<tr><td>${elsewhere('glitchpress', 'GLITCH.NODE')}</td><td>ШРИФТ МОНОШИРИННЫЙ. УВАЖАЕМ.</td></tr>
<tr><td>${elsewhere('knowlary', 'KNOW.NODE')}</td><td>ТЕКСТ БЕЗ ПОЛЕЙ. РАСПЕЧАТАЛИ, ПОДРЕЗАЛИ.</td></tr>
</table>`;
