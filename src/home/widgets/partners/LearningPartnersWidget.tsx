import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import type { LearningPartner } from '../../../modules/lists/ExploreModulesDataHelper';
import { ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import { CardsWidget } from '../../../ui/cards/CardsWidget';
import { useLoad } from '../../../ui/lists/useLoad';
import { useTrackLoadingTime } from '../../../ui/lists/useTrackLoadingTime';
import { GaskelLearningPartnerWidgetItemView } from './GaskelLearningPartnerWidgetItemView';
import { LearningPartnerWidgetItemView } from './LearningPartnerWidgetItemView';
import { fetchLearningPartners, fetchPartnerTiles, hasPartnerTiles, type PartnerTile } from './requests';

interface LearningPartnersWidgetProps {
  navigation: Navigation;
  title?: string;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

/** The outside providers whose courses the organisation offers. */
export function LearningPartnersWidget(props: LearningPartnersWidgetProps) {
  const { navigation, title, logInfo, generateAutomationId } = props;
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const hasTiles = hasPartnerTiles();
  const load = useLoad<(LearningPartner | PartnerTile)[]>({
    key: ['learningPartners', hasTiles],
    load: async () => {
      startTrackLoadingTime();
      const { partners, serviceUrl } = await (hasTiles ? fetchPartnerTiles() : fetchLearningPartners());
      endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return partners;
    },
  });
  const Item = hasTiles ? GaskelLearningPartnerWidgetItemView : LearningPartnerWidgetItemView;
  return (
    <CardsWidget
      title={title || CurrentLanguage.Language.module.learningPartnersTitle}
      load={load}
      cards={(load.data ?? []).map((partner) => (
        <Item key={partner.partnerId} partner={partner} navigation={navigation} />
      ))}
      isBonus={hasTiles}
      kind={ComponentType.LEARNING_PARTNERS_WIDGET}
      uniqueId="1706093387830"
      generateAutomationId={generateAutomationId}
    />
  );
}
