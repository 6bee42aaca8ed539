/*
 * Shows nested nodes as a flat column of rows that can be opened, chosen and renamed. Each
 * `TreeNode` from the program is wrapped in a `Branch`, which holds its open state and its row;
 * children are wrapped when first needed. `render` walks the open branches into `visible`, and
 * keys, pointer and `refresh` all work on that list. Choosing changes just the two rows concerned,
 * while opening and closing render everything again. `refresh` throws the branches away and
 * carries their state over by value.
 */
import './tree.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { lettersOf } from './access-keys.ts';
import { announce } from './announce.ts';
import { editName } from './edit-name.ts';
import { make, picture } from './make.ts';

export interface TreeNode<T> {
  value: T;
  label: string;
  icon?: string;
  /** While it is open. */
  openIcon?: string;
  /** A function is asked when the node is first opened, and again by `refresh`. */
  children?: readonly TreeNode<T>[] | (() => readonly TreeNode<T>[]);
  /**
   * The state to begin with. It is read again at `refresh`, but a branch that was visibly open
   * then stays open whatever this says.
   */
  open?: boolean;
}

interface TreeOptions<T> {
  roots: readonly TreeNode<T>[] | (() => readonly TreeNode<T>[]);
  onChoose?: (value: T) => void;
  /** After the user opened or closed a node. */
  onToggle?: (value: T, isOpen: boolean) => void;
  /** Double click or Enter on a node without children. */
  onOpen?: (value: T) => void;
  onMenu?: (value: T, x: number, y: number) => void;
  /** Whether two values are the same thing; without it they must be identical. */
  same?: (a: T, b: T) => boolean;
}

export interface Tree<T> {
  element: HTMLElement;
  readonly chosen: T | undefined;
  /** The value of the node whose row holds the element. */
  valueAt(element: Element): T | undefined;
  /** Opens the way to a node and chooses it; false when there is none. */
  choose(value: T): boolean;
  /** Asks for all nodes again; what was open and chosen stays so. */
  refresh(): void;
  /** Lets the user change the name of the chosen node where it stands. */
  rename(onDone: (name: string) => void): void;
}

interface Branch<T> {
  node: TreeNode<T>;
  parent: Branch<T> | undefined;
  depth: number;
  /**
   * Undefined means not asked for yet; an empty list means asked, and there are none.
   */
  children: Branch<T>[] | undefined;
  open: boolean;
  row: HTMLElement;
}

const resolve = <T>(nodes: TreeOptions<T>['roots'] | undefined): readonly TreeNode<T>[] =>
  typeof nodes === 'function' ? nodes() : (nodes ?? []);

export const createTree = <T>(options: TreeOptions<T>, life: Lifetime): Tree<T> => new TreeBox(options, life);

class TreeBox<T> implements Tree<T> {
  readonly element = make('div', 'tree');
  private readonly options: TreeOptions<T>;
  private readonly life: Lifetime;
  private readonly same: (a: T, b: T) => boolean;
  private roots: Branch<T>[] = [];
  /**
   * The rows on the screen from top to bottom, without those inside closed branches. It is right
   * only after `render`.
   */
  private visible: Branch<T>[] = [];
  /**
   * Compared by identity, so it must be one of the branches under the present `roots`.
   */
  private current: Branch<T> | undefined;

  constructor(options: TreeOptions<T>, life: Lifetime) {
    this.options = options;
    this.life = life;
    this.same = options.same ?? ((a, b) => a === b);
    // The focus stays on the tree itself and not on its rows; `hearKeys` relies on this to tell
    // its own keys from those of a name being edited.
    this.element.tabIndex = 0;
    this.element.role = 'tree';
    this.hearPointer();
    this.hearKeys();
    this.refresh();
  }

  get chosen(): T | undefined {
    return this.current?.node.value;
  }
  valueAt(element: Element): T | undefined {
    return this.visible.find(({ row }) => row.contains(element))?.node.value;
  }
  choose(value: T): boolean {
    // This also searches closed branches, and so calls their `children` functions until the value
    // is found.
    const branch = this.find(value);
    if (!branch) return false;
    // Set directly and not by `setOpen`, so `onToggle` does not hear of it.
    for (let above = branch.parent; above; above = above.parent) above.open = true;
    // The row must be in the document before `select` can scroll to it.
    this.render();
    this.select(branch);
    return true;
  }
  refresh(): void {
    // Values are kept because the branches themselves are replaced. A branch that was open inside
    // a closed one is not visible and so not remembered.
    const wasOpen = this.visible.filter((branch) => branch.open).map((branch) => branch.node.value);
    const wasChosen = this.chosen;
    const carryOver = (branch: Branch<T>) => {
      if (wasChosen !== undefined && this.same(branch.node.value, wasChosen)) this.current = branch;
      if (!wasOpen.some((value) => this.same(value, branch.node.value))) return;
      branch.open = true;
      childrenOf(branch).forEach(carryOver);
    };
    // If the chosen value no longer exists, nothing is chosen afterwards. `onChoose` is not called
    // in either case, since `select` is not used here.
    this.current = undefined;
    this.roots = resolve(this.options.roots).map((node) => branchFor(node));
    this.roots.forEach(carryOver);
    this.render();
  }
  rename(onDone: (name: string) => void): void {
    const label = this.current?.row.querySelector<HTMLElement>('.tree-label');
    // `editName` puts the old text back before it calls `onDone`; the new name appears when the
    // node has it as its label and the row is painted again.
    if (label) editName(label, onDone, this.life);
  }

  // ── Rows ──

  private render(): void {
    this.visible = [];
    const add = (branch: Branch<T>, siblings: Branch<T>[]) => {
      this.visible.push(branch);
      this.paint(branch, siblings);
      // Only open branches are entered, so a closed one does not have its `children` function
      // called here.
      if (branch.open) for (const child of childrenOf(branch)) add(child, childrenOf(branch));
    };
    for (const root of this.roots) add(root, this.roots);
    this.element.replaceChildren(...this.visible.map((branch) => branch.row));
    announce(this.element, (this.current ?? this.visible[0])?.row);
  }

  private paint(branch: Branch<T>, siblings: Branch<T>[]): void {
    const { roots } = this;
    const { node, row } = branch;
    const lines: HTMLElement[] = [];
    for (let above = branch.parent; above; above = above.parent) {
      const uncles = above.parent ? childrenOf(above.parent) : roots;
      // One piece for each level above, the outermost first. An ancestor that is the last of its
      // siblings has no line going on below it. Under the last child of the first of two roots
      // this gives a line for the root, then a gap for the child.
      lines.unshift(make('span', above === uncles.at(-1) ? 'tree-gap' : 'tree-line'));
    }
    const joint = make('span', 'tree-joint');
    joint.classList.toggle('is-last', branch === siblings.at(-1));
    joint.classList.toggle('is-first', branch === roots[0]);
    if (canOpen(branch)) joint.append(make('span', branch.open ? 'tree-close' : 'tree-open'));
    const icon = branch.open ? (node.openIcon ?? node.icon) : node.icon;
    row.replaceChildren(...lines, joint, ...(icon ? [picture(icon)] : []), make('span', 'tree-label', node.label));
    row.classList.toggle('is-chosen', branch === this.current);
    row.ariaSelected = String(branch === this.current);
    row.ariaExpanded = canOpen(branch) ? String(branch.open) : null;
  }

  // ── Opening and choosing ──

  private setOpen(branch: Branch<T>, open: boolean): void {
    if (branch.open === open || (open && !canOpen(branch))) return;
    branch.open = open;
    // Comes before `render`, so the program hears of the opening before a `children` function is
    // first called for it.
    this.options.onToggle?.(branch.node.value, open);
    for (let above = this.current?.parent; !open && above; above = above.parent) {
      if (above === branch) this.select(branch); // What is chosen must not vanish in a closed branch.
    }
    this.render();
  }

  private select(branch: Branch<T> | undefined): void {
    // Callers may pass undefined, as when an arrow key goes past either end or a root has no
    // parent; the choice then stays. Choosing the same branch again does not call `onChoose`.
    if (!branch || branch === this.current) return;
    if (this.current) {
      this.current.row.classList.remove('is-chosen');
      this.current.row.ariaSelected = 'false';
    }
    this.current = branch;
    branch.row.classList.add('is-chosen');
    branch.row.ariaSelected = 'true';
    announce(this.element, branch.row);
    branch.row.scrollIntoView({ block: 'nearest' });
    this.options.onChoose?.(branch.node.value);
  }

  private find(value: T, branches = this.roots): Branch<T> | undefined {
    for (const branch of branches) {
      if (this.same(branch.node.value, value)) return branch;
      const found = this.find(value, childrenOf(branch));
      if (found) return found;
    }
    return undefined;
  }

  private hearPointer(): void {
    const { element, options } = this;
    const { signal } = this.life;
    const branchAt = (event: Event) => this.visible.find((branch) => branch.row.contains(event.target as Node));
    const press = (event: PointerEvent) => {
      const branch = branchAt(event);
      if (!branch) return;
      // The small box opens or closes a branch without choosing it.
      if ((event.target as Element).closest('.tree-open, .tree-close')) this.setOpen(branch, !branch.open);
      else this.select(branch);
    };
    const open = (event: MouseEvent) => {
      const branch = branchAt(event);
      // Only label and picture count, since a double click on the box has already toggled the
      // branch with each of its two presses.
      if (!branch || !(event.target as Element).closest('.tree-label, .picture')) return;
      if (canOpen(branch)) this.setOpen(branch, !branch.open);
      else options.onOpen?.(branch.node.value);
    };
    const ask = (event: MouseEvent) => {
      event.preventDefault();
      // Beside the rows, the menu is for the chosen node.
      const branch = branchAt(event) ?? this.current;
      if (!branch) return;
      this.select(branch);
      options.onMenu?.(branch.node.value, event.clientX, event.clientY);
    };
    element.addEventListener('pointerdown', press, { signal });
    element.addEventListener('dblclick', open, { signal });
    element.addEventListener('contextmenu', ask, { signal });
  }

  private hearKeys(): void {
    const { element } = this;
    const at = () => (this.current ? this.visible.indexOf(this.current) : -1);
    const select = (index: number) => this.select(this.visible[index]);
    // A height of 200 gives floor(12.5) - 1 = 11 rows. The minimum of 1 keeps the page keys moving
    // in a very low tree.
    const page = () => Math.max(1, Math.floor(element.clientHeight / 16) - 1);
    const keys: Record<string, (branch: Branch<T>) => void> = {
      ArrowDown: () => select(at() + 1),
      ArrowUp: () => select(at() - 1),
      Home: () => select(0),
      End: () => select(this.visible.length - 1),
      // Limited here because `select` ignores an index past the end, and the key would do nothing
      // near the last row.
      PageDown: () => select(Math.min(this.visible.length - 1, at() + page())),
      PageUp: () => select(Math.max(0, at() - page())),
      // The first press opens the branch, the next goes to its first child. ArrowLeft is the
      // reverse: close, then go to the parent.
      ArrowRight: (branch) => (branch.open ? this.select(childrenOf(branch)[0]) : this.setOpen(branch, true)),
      ArrowLeft: (branch) => (branch.open ? this.setOpen(branch, false) : this.select(branch.parent)),
      '+': (branch) => this.setOpen(branch, true),
      '-': (branch) => this.setOpen(branch, false),
      Enter: (branch) =>
        canOpen(branch) ? this.setOpen(branch, !branch.open) : this.options.onOpen?.(branch.node.value),
    };
    const press = (event: KeyboardEvent) => {
      if (event.target !== element || event.altKey || event.ctrlKey) return;
      const { visible } = this;
      const act = keys[event.key];
      const letters = lettersOf(event);
      const branch = this.current ?? visible[0];
      if (act && branch) act(branch);
      else if (letters.length > 0) {
        // Begins after the chosen row and ends with it, so the same letter pressed again goes on
        // to the next match. With 5 rows and index 3 chosen, the order is 4, 0, 1, 2, 3.
        const order = visible.map((_, index) => visible[(at() + 1 + index) % visible.length]);
        this.select(order.find((one) => letters.includes(one?.node.label.charAt(0).toLowerCase() ?? '')));
      } else return;
      event.preventDefault();
      event.stopPropagation();
    };
    element.addEventListener('keydown', press, { signal: this.life.signal });
  }
}

function branchFor<T>(node: TreeNode<T>, parent?: Branch<T>): Branch<T> {
  const depth = parent ? parent.depth + 1 : 0;
  const row = make('div', 'tree-row');
  Object.assign(row, { role: 'treeitem', ariaLevel: String(depth + 1) });
  return { node, parent, depth, children: undefined, open: node.open ?? false, row };
}

function childrenOf<T>(branch: Branch<T>): Branch<T>[] {
  // Made once and kept, because the comparisons by identity in `paint` and `select` need the same
  // objects each time. New branches from `refresh` start without them, so a function is asked
  // again.
  branch.children ??= resolve(branch.node.children).map((node) => branchFor(node, branch));
  return branch.children;
}

/**
 * A function not called yet counts as having children, so that showing a closed node does not load
 * them. Once it has been called, the real number decides.
 */
const canOpen = <T>(branch: Branch<T>): boolean =>
  typeof branch.node.children === 'function' && !branch.children ? true : childrenOf(branch).length > 0;
