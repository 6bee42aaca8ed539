import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { type CatalogueEntry, gameManager } from '#shell/catalogue.ts';
import { paths, vfs } from '#shell/files.ts';
import { knownPrograms, setRemovedPrograms } from '#shell/programs.ts';
import { type Component, type ComponentCategory, categories } from './components.ts';

export type ComponentMap = Record<string, boolean>;

export interface AppWizState {
  /** Ids of programs that came with the machine and were taken off it. */
  removedBuiltins: string[];
  components: ComponentMap;
  bootDiskCreated: boolean;
}

/** A line of the list of programs. */
export interface ListedProgram {
  id: string;
  title: string;
  icon: string;
  /** Kilobytes. */
  size: number;
  /** The office suite, which has a maintenance dialog of its own. */
  isOffice?: boolean;
  /** The client of the game store. */
  isGantryClient?: boolean;
  /** It came with the machine, not from the catalogue. */
  isBuiltin?: boolean;
  entry?: CatalogueEntry;
}

const storageKey = 'orvane_appwiz_state';

export const getAppWizCategories = (): readonly ComponentCategory[] => categories;

const defaultComponents = (): ComponentMap =>
  Object.fromEntries(
    categories.flatMap(({ subcomponents }) => subcomponents.map((each) => [each.id, each.defaultChecked !== false])),
  );

export const loadAppWizState = (): AppWizState =>
  readStored<AppWizState>(
    storageKey,
    { removedBuiltins: [], components: defaultComponents(), bootDiskCreated: false },
    (defaults, stored) => {
      if (!isRecord(stored)) return defaults;
      const { removedBuiltins, components, bootDiskCreated } = stored;
      return {
        removedBuiltins: Array.isArray(removedBuiltins)
          ? [...new Set(removedBuiltins.filter((id) => typeof id === 'string'))]
          : [],
        components: { ...defaults.components, ...(isRecord(components) ? (components as ComponentMap) : {}) },
        bootDiskCreated: Boolean(bootDiskCreated),
      };
    },
  );

/** What is not installed is neither offered nor found. */
export function hideRemovedPrograms({ removedBuiltins, components }: AppWizState): Set<string> {
  const off = Object.keys(components).filter((id) => !components[id]);
  const removed = new Set([...removedBuiltins, ...off]);
  setRemovedPrograms(removed);
  return removed;
}

/** Keeps the state and lets it take effect, on the disk too. */
export function saveAppWizState(state: AppWizState): boolean {
  const isKept = writeStored(storageKey, state);
  const removed = hideRemovedPrograms(state);
  for (const { id, file } of knownPrograms()) {
    if (file && removed.has(id) && vfs.exists(paths.system, file)) vfs.deleteItem(paths.system, file, false);
  }
  vfs.ensureIntegrity(); // It puts back the files of what is installed again.
  return isKept;
}

interface CategoryState {
  total: number;
  checkedCount: number;
  selectedMb: number;
  totalMb: number;
  status: 'none' | 'partial' | 'all';
}

const sum = (parts: readonly Component[]) => Number(parts.reduce((total, { size }) => total + size, 0).toFixed(3));

export function getCategoryInstallState(category: ComponentCategory, components: ComponentMap): CategoryState {
  const { subcomponents } = category;
  const checked = subcomponents.filter(({ id }) => components[id]);
  const isAll = checked.length === subcomponents.length;
  return {
    total: subcomponents.length,
    checkedCount: checked.length,
    selectedMb: sum(checked),
    totalMb: sum(subcomponents),
    status: checked.length === 0 ? 'none' : isAll ? 'all' : 'partial',
  };
}

/** What would be installed and what removed, in the order of the catalogue. */
export function componentChanges(before: ComponentMap, after: ComponentMap) {
  const all = categories.flatMap(({ subcomponents }) => subcomponents);
  return {
    added: all.filter(({ id }) => !before[id] && after[id]),
    removed: all.filter(({ id }) => before[id] && !after[id]),
  };
}

export function uninstallAppWizProgram(program: ListedProgram, state: AppWizState): void {
  const { id, isGantryClient, isBuiltin } = program;
  if (gameManager.isInstalled(id)) gameManager.uninstallGame(id);
  if (isGantryClient) {
    gameManager.state.gantryInstalled = false;
    gameManager.saveState();
    gameManager.refreshSystemUI();
  }
  if (isBuiltin && !state.removedBuiltins.includes(id)) state.removedBuiltins.push(id);
  saveAppWizState(state);
}
