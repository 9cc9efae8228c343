import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { openCertificate } from '../../profile/openCertificate';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { ProgressIndicator } from '../../ui/ProgressIndicator';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import type { Journey } from '../Journey';
import { ViewMoreModal } from './ViewMoreModal';

interface JourneyHeaderProps {
  journey: Journey;
  /** Absent before the journey has loaded. */
  journeyProgress?: number;
  isJourneyCompleted: boolean;
  isCertificateAvailable?: boolean;
  isStandardJourney?: boolean;
  canShowScoreCard?: boolean;
  onPressScoreCard?: () => void;
}

function CertificateBanner({ journeyId, hasCertificate }: { journeyId: number; hasCertificate: boolean }) {
  const [isWaiting, setWaiting] = useState(false);
  const { adaptiveJourney, module } = CurrentLanguage.Language;
  const { CERTIFICATE_GRADIENT, WHITE } = CurrentTheme.Theme;
  const download = async () => {
    setWaiting(true);
    await openCertificate(journeyId, true);
    setWaiting(false);
  };
  return (
    <LinearGradient
      colors={CERTIFICATE_GRADIENT}
      start={{ x: 0, y: 1 }}
      end={{ x: 1, y: 0.25 }}
      style={styles.banner}
    >
      <SVGView source={SvgAssets.downloadCertificate} width={81} height={60} />
      <View style={styles.bannerTexts}>
        <AppText type={TextType.BOLD} uppercase style={styles.white}>
          {adaptiveJourney.congratulationsText}
        </AppText>
        <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.white}>
          {fillTerms(adaptiveJourney.journeySuccessfullyCompleted)}
        </AppText>
      </View>
      {hasCertificate && (
        <AppImage
          fontIcon
          source={ImageAssets.download1}
          size={24}
          tintColor={WHITE}
          showSpinner={isWaiting}
          spinnerColor={WHITE}
          disabled={isWaiting}
          accessibilityLabel={module.certificateText}
          onPress={download}
        />
      )}
    </LinearGradient>
  );
}

/** The top of a standard journey: its kind and description, and how far the learner has come. */
export function JourneyHeader(props: JourneyHeaderProps) {
  const { journey, journeyProgress, isJourneyCompleted, isStandardJourney = false } = props;
  const [isDescriptionOpen, setDescriptionOpen] = useState(false);
  const { adaptiveJourney, journey: texts, module } = CurrentLanguage.Language;
  const { BLACK, STANDARD_JOURNEY } = CurrentTheme.Theme;
  const hasDescription = journey.description !== '';
  return (
    <View style={styles.header}>
      <View style={styles.line}>
        <AppTag
          icon={ImageAssets.journeyFlag}
          text={fillTerms(isStandardJourney ? texts.standardJourney : texts.adaptiveJourney)}
          ctrStyle={[styles.kind, { backgroundColor: STANDARD_JOURNEY }]}
        />
        {hasDescription && (
          <AppImage
            fontIcon
            source={ImageAssets.info1}
            size={20}
            tintColor={BLACK}
            accessibilityLabel={module.moduleDescription}
            onPress={() => setDescriptionOpen(true)}
          />
        )}
        {props.canShowScoreCard && (
          <Touchable onPress={props.onPressScoreCard} style={styles.scorecard}>
            <AppText type={TextType.SEMIBOLD} style={styles.link}>
              {adaptiveJourney.scorecard}
            </AppText>
          </Touchable>
        )}
      </View>
      {isJourneyCompleted ? (
        <CertificateBanner
          journeyId={journey.journeyId}
          hasCertificate={props.isCertificateAvailable ?? false}
        />
      ) : (
        journeyProgress !== undefined &&
        journeyProgress >= 0 && (
          <View style={styles.progress}>
            <ProgressIndicator progress={journeyProgress} />
            <AppText type={TextType.MEDIUM} style={styles.black}>
              {texts.usersCompletion}
            </AppText>
          </View>
        )
      )}
      {hasDescription && (
        <ViewMoreModal
          description={journey.description}
          isModalVisible={isDescriptionOpen}
          viewMoreTitle={module.moduleDescription}
          onModalClose={() => setDescriptionOpen(false)}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  header: { gap: 8, paddingHorizontal: 16, paddingVertical: 10 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10, minHeight: 36 },
  kind: { alignSelf: 'center' },
  scorecard: { marginStart: 'auto', paddingVertical: 8 },
  link: { color: Theme.PRIMARYCOLOR },
  progress: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: Theme.GREY,
  },
  black: { color: Theme.BLACK },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 82,
    padding: 12,
    borderRadius: 10,
  },
  bannerTexts: { flex: 1, gap: 2 },
  white: { color: Theme.WHITE },
});
