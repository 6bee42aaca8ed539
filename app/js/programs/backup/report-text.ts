import { escape } from '#lib/escape.ts';
import { BackupCatalog, groups } from '#shell/backup/catalogue.ts';
import type { Report } from '#shell/backup/job.ts';
import { t } from '#shell/texts.ts';

const nameOf = (id: string): string => {
  const component = BackupCatalog.byId(id);
  return component ? BackupCatalog.nameOf(component) : id;
};

/** One paragraph a group: a line for each of sixty programs would be taller than the screen. */
function listOf(components: readonly string[]): string {
  const groupOf = (id: string) => BackupCatalog.byId(id)?.group ?? 'other';
  const lines = groups.map((group) => {
    const names = components.filter((id) => groupOf(id) === group).map(nameOf);
    return names.length > 0 && escape(`${t(`backup.group.${group}`)}: ${names.join('; ')}`);
  });
  return lines.filter(Boolean).join('<br>');
}

/** What the user reads after a restart; nothing after a full reset, which shows by itself. */
export function reportText({ kind, label, components = [], unchanged = [], failed = [] }: Report) {
  if (kind === 'reset') return undefined;
  const restored = components.length > 0 || unchanged.length === 0 ? 'backup.restored' : 'backup.notRestored';
  const heading = t(kind === 'clear' ? 'backup.cleared' : restored);
  const parts = [
    `<b>${escape(heading)}</b>${label ? `<br>${escape(t('backup.reportSet', label))}` : ''}`,
    listOf(components),
    unchanged.length > 0 && escape(t('backup.reportUnchanged', unchanged.map(nameOf).join('; '))),
    failed.length > 0 && escape(t('backup.reportFailed', failed.join(', '))),
  ];
  const hasTrouble = unchanged.length > 0 || failed.length > 0;
  return { icon: hasTrouble ? 'warning' : 'info', message: parts.filter(Boolean).join('<br><br>') };
}
