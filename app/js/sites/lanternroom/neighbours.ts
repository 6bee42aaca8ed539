import { elsewhere } from '#kits/sites/elsewhere.ts';

/** Other sites, and what is thought of them here. */
export const neighbours = `<h2>Разрешённые выходы</h2>
<p>1. ${elsewhere('pingle', 'Pingle')}. Когда в комнатах пусто. Там видно, кто дома.<br>
2. ${elsewhere('quipstack', 'Quipstack')}. Чужие шутки приносить с указанием источника.<br>
3. ${elsewhere('joypit', 'Joypit')}. Спорить об играх ходить туда. Здесь мебель.<br>
4. ${elsewhere('chat', 'Другой чат')}. Не обсуждается. Дверь за собой закрывать.</p>`;
