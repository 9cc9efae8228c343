const unsatisfied = {
  title: 'Feedback have been received from customer that they are not satisfied with recent delivery/pickup',
  description:
    'Always perform doorstep delivery or pickup. Never call customer to common locations. Be well groomed during delivery or pickup. Never be rude to customers always talk in polite manner.',
};

/** What each defect counter means, and what to do about it. The client wants English in every language. */
export const lapseTexts: Record<string, { title: string; description: string }> = {
  total_invalid_scans: {
    title: 'You have not updated correct scan in Ploleith',
    description: 'Always update right scan in Ploleith App. Update scan at customer doorstep only.',
  },
  total_bad_scans: {
    title: 'You have not updated the scan in Ploleith app at doorstep of customer location',
    description:
      'Always update scan in Ploleith app at customer doorstep only of customer address. Keep GPS settings on high accuracy. Keep your mobile battery to sufficiently charged when starting delivery/pickup. Sync ploleith at customer/seller location’ or ‘click on GPS location on the map’',
  },
  dfs_count: unsatisfied,
  sensitive_feedback_count: unsatisfied,
  refused_doorstep_delivery: {
    title:
      'Feedback have been received from customer that you have not performed doorstep delivery or pickup',
    description: 'Always perform doorstep delivery or pickup. Never call customer to common locations',
  },
  hygiene_issue: {
    title:
      'Feedback have been received from customer that you were not well groomed during delivery or pickup',
    description: 'Always be well groomed during delivery or pickup.',
  },
  da_rude: {
    title: 'Feedback have been received from customer that you were not polite during delivery or pickup',
    description: 'Never be rude to customers. Always talk in polite manner.',
  },
  tsdbnr: {
    title:
      'Feedback have been received from customer that they have not received the shipment which you have update delivered in Ploleith App',
    description:
      'Take customer consent while delivering any shipment to anyone other than customer such as Security, Mail Room or Receptionist. Never Deliver shipments to other than customer without their consent. Take permission from customer before delivering to other person.',
  },
  delivery_feedback_count: {
    title:
      'We have received an escalation that you have not followed social distancing and face covering while delivering shipment to customer.',
    description:
      'Make sure to maintain face covering and follow 2 meter distance at all the time. Always wear mask and follow sanitization.',
  },
};
