import { vi } from 'vitest';

vi.useRealTimers();
vi.resetModules();
await import('./texts');
