import { Component, useMemo, type PropsWithChildren } from 'react';
import { View } from 'react-native';
import { RetryOnline } from '@/components/kit/lazyComponent';
import { inLanguage } from '@/i18n';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { reportError } from '@/platform/errors';
import type { CustomModuleConfig, ModuleConfig } from '@/services/home/records';
import { filterExceptionData, getStyle, parseNumber } from '@/utils/home/moduleConfig';
import { testID } from '@/utils/testIds';
import CustomModuleRegistry from './CustomModuleRegistry';
import type { CustomModuleProps } from './props';
import { webForAppNameMap, type RegistryKey } from './webForAppNameMap';

interface Watched {
  item: { id: string; config?: object };
}

/**
 * Leaves out a module that crashes, until its configuration changes or a lost connection is back, so that the page still
 * works.
 */
export class ModuleBoundary extends Component<PropsWithChildren<Watched>, Watched & { failed: boolean }> {
  override state = { item: this.props.item, failed: false };

  static getDerivedStateFromProps = ({ item }: Watched, state: Watched) =>
    item.config === state.item.config ? null : { item, failed: false };
  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown) {
    reportError(error, `module ${this.props.item.id}`);
  }

  override render() {
    if (!this.state.failed) return this.props.children;
    return <RetryOnline retry={() => this.setState({ failed: false })} />;
  }
}

const keys: Readonly<Record<string, RegistryKey | undefined>> = webForAppNameMap;
/** Whether the app can render this kind of module. */
export const hasRenderer = (id: string) => {
  const key = keys[id];
  return key !== undefined && CustomModuleRegistry[key] !== undefined;
};

/** Without the fields that an editor left empty, so that the module uses its defaults for them. */
const filledFieldsOf = (config: ModuleConfig = {}): ModuleConfig =>
  Object.fromEntries(Object.entries(config).filter(([, value]) => value !== ''));

type Props = { item: CustomModuleConfig } & Partial<Omit<CustomModuleProps, 'config'>>;

function Renderer({ item: { id, config }, ...props }: Props) {
  const lang = inLanguage({ en: 'en', zt: 'zt' });
  // Renderers compare their props, so an unchanged configuration stays the same record.
  const moduleItem = useMemo(
    () => ({
      ...filledFieldsOf(config),
      itemSpace: parseNumber(config?.itemSpace),
      limitNum: parseNumber(config?.limitNum),
      style: getStyle(config ?? {}),
      componentId: id,
      itemList: filterExceptionData({ lang, config, id }),
      handle: handleModuleLink,
    }),
    [id, config, lang],
  );
  const key = keys[id];
  const Drawn = key && CustomModuleRegistry[key];
  return (
    Drawn && (
      <View {...testID(`homeView${key}`)}>
        <Drawn config={moduleItem} lang={lang} {...props} />
      </View>
    )
  );
}

/** Renders one module of a page that the shop's staff have put together. Unknown kinds take up no space. */
export const Module = (props: Props) => (
  <ModuleBoundary item={props.item}>
    <Renderer {...props} />
  </ModuleBoundary>
);
