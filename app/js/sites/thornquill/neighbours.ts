import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Таверны, где нас кормят</h2>
<p><b>17.</b> ${elsewhere('grimtavern', 'Старая сказка')}. Успех: посадили за стол. Пели вместе до закрытия.</p>
<p><b>11.</b> ${elsewhere('pointhaven', 'Pointhaven')}. Успех с осложнением: дверь открылась, за дверью ещё одна.</p>
<p><b>4.</b> ${elsewhere('galeforge', 'Galeforge')}. Провал: пустили, но налили в шлем.</p>
<p><b>1.</b> ${elsewhere('joypit', 'Joypit')}. Тема закрыта модератором до вашего хода.</p>`;
