import { useRef, useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { CardGrid } from '../../ui/cards/CardGrid';
import { CardStrip, type StripHandle } from '../../ui/cards/CardStrip';
import { gridColumns } from '../../ui/cards/gridColumns';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import type { SortOrder } from '../../ui/filters/sortKeys';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { RetryOverlay } from '../../ui/lists/RetryOverlay';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { AppImage } from '../../ui/pictures/AppImage';
import { MyCertificateItem } from './MyCertificateItem';
import { getCertificatesForUser } from './requests';
import { type CertificateSort, sortCertificates } from './UserCertificate';

interface MyCertificatesWidgetProps {
  navigation: Navigation;
  route?: { params?: { fromTimePeriod?: string; toTimePeriod?: string } };
  title?: string;
  /** True for the dashboard's row, false for a page with all certificates. */
  horizontal?: boolean;
  generateAutomationId?: GenerateAutomationId;
  logInfo?: Record<string, any>;
}

function sortOptions() {
  const { filter } = CurrentLanguage.Language;
  return [
    { key: 'issuingAuthority', display: filter.issuedBy, order: 'asc' },
    { key: 'issuedOn', display: filter.issuedDate, order: 'asc' },
    { key: 'validUntil', display: filter.expiryDate, order: 'asc' },
    { key: 'courseAccreditationName', display: filter.alphabeticalOrder, order: 'asc' },
  ] as const;
}

/** The learner's certificates, from the platform and from elsewhere. */
export function MyCertificatesWidget(props: MyCertificatesWidgetProps) {
  const { navigation, route, title, horizontal = true, generateAutomationId, logInfo } = props;
  const { fromTimePeriod, toTimePeriod } = route?.params ?? {};
  const [sort, setSort] = useState<{ by: CertificateSort; order: SortOrder }>({
    by: 'issuedOn',
    order: 'desc',
  });
  const strip = useRef<StripHandle | null>(null);
  const sortPopup = useRef<ModalBoxHandle>(null);
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const load = useLoad({
    key: ['certificates', horizontal, fromTimePeriod, toTimePeriod],
    load: async () => {
      if (horizontal) startTrackLoadingTime();
      const reply = await getCertificatesForUser(fromTimePeriod, toTimePeriod);
      if (horizontal) endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl: reply.serviceUrl } });
      return reply;
    },
  });
  // The learner may have earned a certificate by completing a module.
  useRefreshEvents(['refreshCompletedModules'], load.refresh);
  const { canAddCertificate } = ApplicationSettingsHelper;
  const { module } = CurrentLanguage.Language;
  const count = load.data?.count ?? -1;
  const certificates = sortCertificates(load.data?.certificates ?? [], sort.by, sort.order);
  const cards = certificates.map((certificate, index) => (
    <MyCertificateItem
      key={certificate.userCertificateId}
      certificate={certificate}
      index={index}
      navigation={navigation}
      horizontal={horizontal}
    />
  ));

  const placeholders = (isResting = false) => (
    <PlaceholderWidget
      widgetKey={DashboardWidgetKeys.MY_CERTIFICATES}
      horizontal={horizontal}
      numberOfItems={horizontal ? 4 : gridColumns() * 4}
      numberOfColumns={gridColumns()}
      isResting={isResting}
    />
  );
  const addButton = () => (
    <AppImage
      fontIcon
      source={ImageAssets.addSVG}
      size={14}
      tintColor={CurrentTheme.Theme.WHITE}
      onPress={() =>
        navigateToScreen(navigation, RouteNames.CREATE_CERTIFICATE_VIEW, {
          onSuccess: () => fireRefreshEvents('addedCertificate'),
        })
      }
      containerStyle={styles.add}
      touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
      accessibilityLabel={module.createCertificate}
      testID="add-certificate"
    />
  );
  const header = horizontal && (
    <DashboardWidgetHeaderView
      title={fillTerms(title || module.myCertificatesTitle)}
      count={count}
      customRenderer={canAddCertificate ? addButton : undefined}
      showRightSideButton={count > 0}
      onRightButtonPress={() =>
        navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
          key: MaxedSingleWidgetViewKeys.MY_CERTIFICATES,
          title: module.myCertificatesTitle,
        })
      }
      disableTitlePress={count <= 0}
      onTitlePress={() => strip.current?.scrollToIndex({ index: 0 })}
      id={ComponentType.CERTIFICATES_WIDGET}
      generateAutomationId={generateAutomationId}
    />
  );

  const showStrip = () => (
    <CardStrip
      cards={cards}
      contentStyle={widgetStripStyle}
      onRendered={({ listRef }) => {
        strip.current = listRef;
      }}
    />
  );
  const showGrid = () => (
    <>
      <CardGrid
        // With a new key, the list starts at the top again after sorting.
        key={`${sort.by} ${sort.order}`}
        items={cards}
        keyExtractor={({ key }) => String(key)}
        renderCard={(card) => card}
        numberOfColumns={gridColumns()}
        isRefreshing={load.isRefreshing}
        refresh={load.refresh}
      />
      <FilterSortButton
        showFilter={false}
        sortBy={sortOptions().find(({ key }) => key === sort.by)?.display}
        onPressSortButton={() => sortPopup.current?.open()}
      />
      <SortOptionsPopup
        ref={sortPopup}
        options={[...sortOptions()]}
        sortBy={sort.by}
        orderBy={sort.order}
        onSelect={(by, order = sort.order) => setSort({ by, order })}
      />
    </>
  );
  const show = () => {
    if (certificates.length === 0 && !horizontal) return <AppEmptyDataView />;
    if (count === 0 && !canAddCertificate) return null;
    return (
      <View
        style={horizontal ? styles.widget : styles.page}
        {...automationProps(generateAutomationId?.('1706079444330', ComponentType.CERTIFICATES_WIDGET))}
      >
        {header}
        {horizontal ? showStrip() : showGrid()}
      </View>
    );
  };

  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => (
        <>
          {header}
          {placeholders()}
        </>
      )}
      showOfflineNotAvailableMessage={() =>
        horizontal ? (
          <>
            {header}
            <View>
              {placeholders(true)}
              <RetryOverlay retry={load.retry} />
            </View>
          </>
        ) : (
          <LoadFailureView retry={load.retry} />
        )
      }
      showData={show}
    />
  );
}

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  page: { flex: 1 },
  add: {
    width: 24,
    height: 24,
    borderRadius: 12,
    marginStart: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR,
  },
});
