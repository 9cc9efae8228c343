import { useRef, useState } from 'react';
import { View } from 'react-native';
import { isEmptyDate } from '../../core/dates/isEmptyDate';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ScreenProps } from '../../shell/registry';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { EsignatureModal } from '../EsignatureModal';
import {
  getPendingEsignatures,
  isEsignRequired,
  type PendingSignature,
  type SignatureRecord,
} from '../signatureRequests';
import { EsignListItem } from './EsignListItem';

const PAGE_SIZE = 10;
const keyOf = ({ entityId }: PendingSignature) => String(entityId);

/** The modules that the learner still has to sign. */
export function ESignature({ navigation }: ScreenProps<'ESignature'>) {
  const [asked, setAsked] = useState<number | null>(null);
  const [open, setOpen] = useState<{ moduleId: number; record: SignatureRecord } | null>(null);
  const sheet = useRef<ModalBoxHandle>(null);
  const list = usePagedList<PendingSignature>({
    key: ['pendingSignatures'],
    loadPage: async ({ offset }) => {
      const { data, isTruncated } = await getPendingEsignatures({
        offset,
        fetchCount: PAGE_SIZE,
      });
      return { items: data, hasMore: isTruncated === true };
    },
    getId: ({ entityId }) => entityId,
  });
  useRefreshEvents(['refreshOutdated'], list.refreshInPlace);

  const signOnPress = async ({ entityId }: PendingSignature) => {
    setAsked(entityId);
    const record = await isEsignRequired(entityId);
    setAsked(null);
    if (!record) {
      showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
      return;
    }
    // Signed on another device in the meantime: signing again would replace the time of the signature.
    if (!isEmptyDate(record.signedOn)) {
      void list.refreshInPlace();
      return;
    }
    // The sheet would cover another screen that the learner has opened in the meantime.
    if (!navigation.isFocused()) return;
    setOpen({ moduleId: entityId, record });
    sheet.current?.open();
  };

  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...list}
        showEmptyData={() => (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.emptyApprovalList}
            text={CurrentLanguage.Language.module.noRequests}
          />
        )}
        showData={() => (
          <List
            {...list}
            keyExtractor={keyOf}
            extraData={asked}
            renderItem={({ item }) => (
              <EsignListItem
                eSignDetails={item}
                isBusy={asked === item.entityId}
                signOnPress={(pressed) => asked === null && void signOnPress(pressed)}
              />
            )}
            contentContainerStyle={styles.list}
          />
        )}
      />
      <EsignatureModal
        forwardedRef={sheet}
        eSignDetails={open?.record ?? false}
        moduleType="SelfPacedModule"
        moduleId={open?.moduleId ?? 0}
        cancelOnPress={() => setOpen(null)}
        onSave={() => void list.refreshInPlace()}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
  list: { paddingBottom: 20 },
});
