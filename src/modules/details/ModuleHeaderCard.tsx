import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { AppText, TextType } from '../../ui/AppText';
import { readingColumn } from '../../ui/columns';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { VersionDropdown } from '../VersionDropdown';
import { ModuleSkills } from './ModuleSkills';
import { PriceTag } from './PriceTag';
import type { ModuleVersions } from './useModuleVersions';

interface ModuleHeaderCardProps {
  module: LearnerModule;
  versions: ModuleVersions;
  isFromSearch: boolean;
  languagesCount: number;
  reload: () => Promise<unknown>;
}

const ModuleKind = ({ module }: { module: LearnerModule }) =>
  module.moduleTypeImageUrl ? (
    <CachedImage
      source={{ uri: module.getSelfPacedModuleImage(module) }}
      resizeMode="contain"
      contentPosition={LocalesHelper.isRTL() ? 'right' : 'left'}
      accessibilityLabel={module.getModuleTypeName()}
      style={styles.logo}
    />
  ) : (
    <AppText type={TextType.XSBOLD} uppercase style={styles.kind}>
      {module.getModuleTypeName()}
    </AppText>
  );

/** A module's type, name, price, version and skills. */
export function ModuleHeaderCard(props: ModuleHeaderCardProps) {
  const { module, versions, isFromSearch, languagesCount, reload } = props;
  const { hasLearningWallet, getLearningWalletConfig, isVersionEnabled } = ApplicationSettingsHelper;
  const hasVersions =
    isVersionEnabled && module.isSelfPaced() && module.isVersionEnabled() && versions.list.length > 0;
  return (
    <View style={styles.card}>
      <ModuleKind module={module} />
      <View style={styles.row}>
        <AppText type={TextType.LBOLD} accessibilityRole="header" lineHeight={25} style={styles.name}>
          {module.name}
        </AppText>
        {hasLearningWallet && (
          <PriceTag price={module.getModulePriceText(getLearningWalletConfig)} showIcon={!module.isFree} />
        )}
      </View>
      {hasVersions && (
        <VersionDropdown
          currentVersion={versions.currentVersion}
          versionData={versions.inOrder}
          enableDropdown={isFromSearch && versions.list.length > 1}
          onSelect={versions.select}
        />
      )}
      <ModuleSkills module={module} reload={reload} />
      {languagesCount > 1 && (
        <AppText type={TextType.XSNORMAL} style={styles.languages}>
          {fillTerms(CurrentLanguage.Language.module.langSelectionAvailability, {
            langCount: languagesCount,
          })}
        </AppText>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...readingColumn, gap: 8, padding: 16, paddingBottom: 12 },
  kind: { color: Theme.TEXTCOLORTWO, letterSpacing: 0.6 },
  logo: { width: 96, height: 24 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', columnGap: 12, rowGap: 8 },
  // If the price leaves the name less than this width, the price moves below the name.
  name: { flex: 1, minWidth: '55%', color: Theme.TEXTCOLOR },
  languages: { color: Theme.TEXTCOLORTWO },
});
