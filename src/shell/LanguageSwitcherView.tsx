import { type RefObject, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { changeCurrentLanguage } from '../core/languages/languageFiles';
import { showFailureBriefly } from '../core/showFailure';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, TextType } from '../ui/AppText';
import { FeatureType, type GenerateAutomationId, PageName } from '../ui/automation';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { OverlayModalBox } from '../ui/dialogs/OverlayModalBox';
import { IndicatorSize, LoadingMask } from '../ui/LoadingMask';
import { AppImage } from '../ui/pictures/AppImage';
import { Touchable } from '../ui/Touchable';
import { withAutomationId } from '../ui/withAutomationId';

interface LanguageSwitcherViewProps {
  /** The language key that the button shows. */
  currentLanguage: string;
  /** The handle of the list, so that the caller can open it, too. */
  forwardedRef: RefObject<ModalBoxHandle | null>;
  onChangeLanguage?: (key: string) => void;
  /** The button stays, but shows nothing. */
  hideIcon?: boolean;
  /** False shows a pill instead of the globe. */
  isGlobe?: boolean;
  color?: string;
  /** The language is chosen before the sign-in, and is sent to the server after it. */
  isOrganizationLogin?: boolean;
  getAutomationIdPrefix?: GenerateAutomationId;
}

type TriggerProps = Pick<LanguageSwitcherViewProps, 'currentLanguage' | 'color' | 'getAutomationIdPrefix'>;

function Globe({ currentLanguage, color, getAutomationIdPrefix }: TriggerProps) {
  return (
    <View style={styles.globe}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.globe}
        size={20}
        tintColor={color}
        uniqueId="1706001365521"
        generateAutomationId={getAutomationIdPrefix}
      />
      <AppText uppercase type={TextType.SNORMAL} style={[styles.globeText, { color }]}>
        {currentLanguage}
      </AppText>
    </View>
  );
}

const Pill = ({ currentLanguage }: TriggerProps) => (
  <View style={styles.pill}>
    <AppImage renderOnlyIcon source={ImageAssets.globetranslate} pictureStyles={{ width: 24, height: 24 }} />
    <AppText numberOfLines={1} maxFontSizeMultiplier={1.2}>
      {`Lang-${currentLanguage.toUpperCase()}`}
    </AppText>
    <AppImage
      renderOnlyIcon
      directionSense
      source={ImageAssets.chevronRight}
      pictureStyles={{ width: 18, height: 18 }}
    />
  </View>
);

function Switcher(props: LanguageSwitcherViewProps) {
  const { currentLanguage, forwardedRef, onChangeLanguage, isGlobe = true, isOrganizationLogin } = props;
  const { color = CurrentTheme.Theme.WHITE } = props;
  const [options] = useState(() => AppHelper.AppLanguages);
  const [isSwitching, setSwitching] = useState(false);
  if (!AppHelper.canSupportVariableLanguages) return null;

  const { common, loadingMask } = CurrentLanguage.Language;
  const choose = async (key: string) => {
    if (key !== currentLanguage) {
      setSwitching(true);
      try {
        await changeCurrentLanguage(key, isOrganizationLogin);
        onChangeLanguage?.(key);
      } catch {
        showFailureBriefly(common.alert.somethingWentWrong);
      }
      setSwitching(false);
    }
    forwardedRef.current?.close();
  };

  const Trigger = isGlobe ? Globe : Pill;
  return (
    <>
      <Touchable
        accessibilityLabel={`${common.languages}: ${currentLanguage}`}
        onPress={() => forwardedRef.current?.open()}
        hitSlop={{ top: 6, bottom: 6, left: 6, right: 6 }}
      >
        {!props.hideIcon && <Trigger {...props} color={color} />}
      </Touchable>
      <OverlayModalBox
        ref={forwardedRef}
        backButtonClose
        backdropPressToClose
        backdropColor="rgba(0, 0, 0, 0.5)"
        backdropOpacity={1}
        style={styles.box}
      >
        {isSwitching ? (
          <LoadingMask
            size={IndicatorSize.SMALL}
            text={loadingMask.changeLanguage}
            style={styles.switching}
          />
        ) : (
          <ScrollView bounces={false} style={styles.list}>
            <View role="radiogroup">
              {options.map(({ key, label }) => {
                const isCurrent = key === currentLanguage;
                return (
                  <Touchable
                    key={key}
                    accessibilityRole="radio"
                    aria-checked={isCurrent}
                    onPress={() => void choose(key)}
                    style={styles.option}
                  >
                    <AppText
                      type={isCurrent ? TextType.SBOLD : TextType.SNORMAL}
                      style={isCurrent ? styles.current : styles.other}
                    >
                      {label}
                    </AppText>
                  </Touchable>
                );
              })}
            </View>
          </ScrollView>
        )}
      </OverlayModalBox>
    </>
  );
}

/** Picks the app's language on the sign-in screens, where the edition offers a choice. */
export const LanguageSwitcherView = withAutomationId(Switcher, {
  featureName: FeatureType.LOGIN,
  pageName: PageName.LOGIN_VIEW,
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  globe: { alignItems: 'center' },
  globeText: { marginTop: 4, marginHorizontal: 5, textAlign: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    width: 128,
    height: 32,
    borderWidth: 1,
    borderRadius: 100,
    borderColor: '#F0F0F0',
    backgroundColor: '#F8F8F8',
  },
  box: { width: 200, minHeight: 100, maxHeight: '90%', borderRadius: 10, backgroundColor: Theme.WHITE },
  switching: { flex: 0, minHeight: 100, borderRadius: 10, backgroundColor: Theme.WHITE },
  list: { flexGrow: 0, marginVertical: 8 },
  option: { width: '100%', minHeight: 40, alignItems: 'center', justifyContent: 'center' },
  current: { color: Theme.PRIMARYCOLOR },
  other: { color: Theme.TEXTCOLORFIVE },
});
