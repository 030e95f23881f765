import { vi } from 'vitest';

vi.useRealTimers();
await globalThis.turnPage?.();
vi.resetModules();
await import('./texts');
