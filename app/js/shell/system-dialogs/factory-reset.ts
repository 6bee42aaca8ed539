export function confirmFactoryReset(..._what: unknown[]): void {}
