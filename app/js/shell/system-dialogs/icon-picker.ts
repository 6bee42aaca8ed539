export function openIconPicker(..._what: unknown[]): void {}
