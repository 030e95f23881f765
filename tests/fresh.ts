import { vi } from 'vitest';

vi.resetModules();
await import('./texts');
