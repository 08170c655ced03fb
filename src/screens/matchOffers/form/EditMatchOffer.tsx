/*
 * Edits a stored offer in the same form that creates one. The record is loaded by the id in the
 * route and copied to the form's data, and its attachments are read in once they are there.
 */
import { useEffect } from 'react';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useCreatedLocation } from '@/screens/shared/teamInfo/useCreatedLocation';
import { useStore } from '@/store/kit/hooks';
import { ActiveForm } from '@/store/shared/activeForm';
import { MatchOfferForm } from './MatchOfferForm';

export const EditMatchOffer: Screen<{ matchOfferId: string }> = (context) => {
  const { actions, route } = context;
  const id = route.matchOfferId;
  useRecordForm('matchOffer', id, {
    fill() {
      actions.change('activeForm', ActiveForm.MatchOffer);
      actions.clearFiles();
      actions.setMatchOfferFormData(id);
    },
    load: () => actions.fetchMatchOffer(id),
  });
  useCreatedLocation(context);
  // The store may hold another offer's record. Comparing ids keeps that one's files out of this
  // form.
  const files = useStore(({ matchOffer: { data } }) => (data?.id === id ? data.attachFiles : undefined));
  useEffect(() => void (files && actions.readFiles(files)), [actions, files]);
  return <MatchOfferForm {...context} isStored send={() => actions.updateMatchOffer(id)} />;
};
