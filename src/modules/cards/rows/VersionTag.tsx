import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { AppTag } from '../../../ui/AppTag';
import { TextType } from '../../../ui/AppText';

interface VersionTagProps {
  module: LearnerModule;
  /** Leaves an empty place where a module has no version, so that cards side by side line up. */
  hasSpacer?: boolean;
}

export function VersionTag({ module, hasSpacer = false }: VersionTagProps) {
  if (!ApplicationSettingsHelper.isVersionEnabled) return null;
  const versionNumber = module.moduleData?.versionNumber ?? module.versionNumber;
  if (!module.isSelfPaced() || !module.isVersionEnabled() || !versionNumber) {
    return hasSpacer ? <View style={styles.place} /> : null;
  }
  return (
    <View style={hasSpacer && styles.place}>
      <AppTag
        text={`${CurrentLanguage.Language.module.version} ${versionNumber}.0`}
        textType={TextType.XXSNORMAL}
        textStyle={styles.text}
        ctrStyle={styles.tag}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  place: { minHeight: 22, justifyContent: 'center' },
  tag: { height: 18, paddingVertical: 0, paddingHorizontal: 8, backgroundColor: Theme.GREY9 },
  text: { color: Theme.BLACK },
});
