import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../../core/theme/fonts';
import type { Module } from '../../models/module/Module';
import { AppText, TextType } from '../../ui/AppText';
import { HtmlView } from '../../ui/HtmlView';
import type { HtmlElement } from '../../ui/html/parseHtml';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useLoad } from '../../ui/lists/useLoad';
import { ModuleMetaCard } from './ModuleMetaCard';
import { getModulesDescription } from './requests';

const never = () => false;

/**
 * Drops the odd margins and sizes that text editors put on paragraphs: the app has its own, and none within
 * lists.
 */
function dropParagraphStyle({ tag, attributes, children }: HtmlElement) {
  if (tag === 'p') delete attributes.style;
  if (tag !== 'li') return;
  attributes.style = /list-style[^;]*/i.exec(attributes.style ?? '')?.[0] ?? '';
  for (const child of children) {
    if (typeof child === 'string' || child.tag !== 'p') continue;
    child.tag = 'div';
    delete child.attributes.style;
  }
}

function Description({ text }: { text: string }) {
  if (!AppHelper.isRichText(text)) {
    return (
      <AppText type={TextType.SNORMAL} lineHeight={18} style={styles.plain}>
        {text}
      </AppText>
    );
  }
  return (
    <HtmlView omitImages html={text} textStyle={styles.rich} listGap={0} alterElement={dropParagraphStyle} />
  );
}

/** What a module is about. */
export function ModuleDescriptionTabView({ moduleData }: { moduleData: Module }) {
  const load = useLoad({
    key: ['moduleDescription', moduleData.moduleId],
    load: () => getModulesDescription(moduleData.moduleId),
    isEmpty: never,
  });
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showData={() => (
        <View style={styles.tab}>
          <ModuleMetaCard moduleData={moduleData} />
          <ScrollView bounces={false} contentContainerStyle={styles.content}>
            {load.data ? <Description text={load.data} /> : null}
          </ScrollView>
        </View>
      )}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tab: { flex: 1, borderTopWidth: 1, borderColor: '#C9C9C9', backgroundColor: Theme.BACKGROUNDCOLOR },
  content: { paddingStart: 16, paddingEnd: 19, paddingBottom: 24 },
  plain: { color: Theme.NEUTRALCOLOR },
  rich: { fontFamily: FontFamily.NORMAL, fontSize: FontSizes.SMALL, color: Theme.TEXTCOLORTHREE },
});
