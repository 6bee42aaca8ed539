import { isRecord } from '#lib/records.ts';
import { isGameState } from '../../rules/saved.ts';
import type { UI } from '../../ui.ts';

const format = 'Lumeway98-saves';

/** All saves as one file, which the machine's backup reads as well. */
function exportSaves(ui: UI): void {
  const slots = Object.fromEntries(
    ui.saves.list.map(({ slot }) => [slot, JSON.parse(localStorage.getItem(`lumeway98.save.${slot}`)!)]),
  );
  const text = JSON.stringify({ format, exported: new Date().toISOString(), slots });
  const link = document.createElement('a');
  link.href = URL.createObjectURL(new Blob([text], { type: 'application/json' }));
  link.download = 'lumeway98-saves.json';
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 1000);
}

async function importSaves(ui: UI, file: File): Promise<void> {
  let count = 0;
  try {
    const read: unknown = JSON.parse(await file.text());
    const slots = isRecord(read) && read.format === format && isRecord(read.slots) ? read.slots : {};
    for (const [slot, record] of Object.entries(slots)) {
      if (!isRecord(record) || typeof record.name !== 'string') continue;
      const at = slot === 'auto' ? slot : Number(slot);
      if (at !== 'auto' && !(Number.isInteger(at) && at >= 0 && at < ui.saves.slots)) continue;
      if (isGameState(record.data) && ui.saves.save(at, record.name, record.data)) count++;
    }
  } catch {
    // Told below: nothing came of it.
  }
  void ui.panels.message(count ? `Перенесено сохранений: ${count}.` : 'В этом файле нет сохранений игры.', 'Перенос');
}

export function openTransfer(ui: UI): void {
  const choose = () => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = '.json';
    input.addEventListener('change', () => input.files?.[0] && void importSaves(ui, input.files[0]));
    input.click();
  };
  ui.panels.open({
    title: 'Перенос',
    body: 'Сохранения едут одним файлом. Его понимает и эта игра, и программа резервных копий.',
    actions: [
      { label: 'Сохранить в файл', stays: true, act: () => exportSaves(ui) },
      { label: 'Взять из файла', stays: true, act: choose },
      { label: 'Назад', act: () => {} },
    ],
  });
}
