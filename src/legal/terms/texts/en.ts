/*
 * Holds the English terms of service of the Kestravel app store as plain data, exported as one
 * array for other code to show. Each inner array is one heading or paragraph, made of pieces in
 * reading order: plain strings, pieces wrapped by strong or center, and entries of links. The
 * calls to center and strong run once, when the module is first loaded, and every importer then
 * shares the same array. Web addresses come from the shared links object, so the prose names a
 * page without spelling out where it is. The Spanish and Finnish texts follow the same order,
 * paragraph for paragraph.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Section numbers are typed into the headings and again into the prose, so renumbering means
 * changing both: the opening notice names 10, the acceptance paragraph 5, 10.l names 10.k, 10.n
 * names 10.f, and section 14 lists the sections that outlive the agreement. Pieces carry their own
 * spaces and punctuation; the full stop after a link starts the next string, which keeps it out of
 * the link. Amounts must agree between the languages. The cap in section 9 is the larger figure:
 * 10 dollars paid gives 25, 40 paid gives 40. The closing date is fixed text and changes by hand.
 */
export const en: Wording = [
  [center('KESTRAVEL TERMS OF SERVICE')],
  [
    strong(
      'PLEASE NOTE: SECTION 10 REQUIRES YOU TO SETTLE DISPUTES WITH US BY INDIVIDUAL, BINDING ARBITRATION. IT LIMITS WHAT YOU CAN ASK OF A COURT AND HOW LONG YOU HAVE TO BRING A CLAIM, AND IT RULES OUT CLASS PROCEEDINGS.',
    ),
  ],
  [
    'This agreement is between you and Halvorn and its affiliates (together "HVT", "we" or "us"). It covers Kestravel, our store of apps for your storage device, with the software, web pages and online services that belong to it (the "Services").',
  ],
  [
    strong(
      'BY ACCEPTING THIS AGREEMENT OR USING THE SERVICES, YOU AGREE TO BE BOUND BY IT AND BY THE HVT PRIVACY STATEMENT NAMED IN SECTION 5. IF YOU DO NOT AGREE, DO NOT USE THE SERVICES.',
    ),
  ],
  [
    'We may change this agreement. We will tell you of important changes before they take effect, and by using the Services afterwards you accept them. You must be at least 18 years old, or of legal age where you live, to use the Services.',
  ],
  [strong('1. USE OF THE SERVICES AND ITS LIMITS')],
  [
    'While you keep to this agreement, we grant you a personal, limited, non-exclusive license to use the Services with a storage device of ours that you own or have been invited to. You may not transfer this license.',
  ],
  [
    'The Services let you find, install and use apps for your storage device. Some apps are made by us and some by others. An app may come with terms of its own, which apply in addition to these.',
  ],
  [
    'You may not use the Services to break the law, to infringe the rights of others, to spread harmful software or to enter a system without permission. You may not disrupt, copy, resell or reverse engineer the Services, except as far as the law expressly allows.',
  ],
  [strong('2. RIGHTS THAT WE AND OUR LICENSORS KEEP')],
  [
    'The Services are licensed, not sold. We and our licensors keep all rights in them that this agreement does not expressly give you. Your own files remain yours.',
  ],
  [strong('3. DEVICES OF OTHER MAKERS')],
  [
    'You may need a phone, computer or other device of another maker to use the Services. We are not responsible for such devices, and do not promise that the Services will work with each of them.',
  ],
  [strong('4. UPDATES')],
  [
    'We may update the Services and the apps on your storage device, also automatically and without notice. An update may add, change or remove features. This agreement covers every update.',
  ],
  [strong('5. REGISTRATION, PERSONAL DATA, PAYMENT AND TAXES')],
  [
    'To use the Services you need an account, whose details you must keep accurate. We collect data about your account, your device and your use of the Services as described in the ',
    strong('HVT Privacy Statement'),
    ', which you can read at ',
    links.privacyStatement,
    '. When you enable an app of another maker, we share with that maker the data that the app needs, as the ',
    strong('HVT Privacy Statement'),
    ' allows. What that maker does with the data is governed by its own policy and not by the ',
    strong('HVT Privacy Statement'),
    '.',
  ],
  [
    'Some apps cost money. Payments are handled by an outside payment processor under its own terms. Purchases are final unless the law or the offer says otherwise.',
  ],
  [
    'You are responsible for any taxes and duties on your purchases and on your use of the Services, except taxes on our income.',
  ],
  [strong('6. YOUR SIGN-IN DETAILS')],
  [
    'Keep your user name and password secret. You are responsible for what is done with your account. Tell us at once if you believe that somebody has used it without your permission.',
  ],
  [strong('7. CONTENT AND SERVICES OF OTHERS')],
  [
    'The Services may lead to content, apps and services of others, which we neither control nor endorse. We answer notices of infringement, and may close the accounts of repeat infringers, as set out in the ',
    strong('HVT Copyright Policy'),
    ', which you can read at ',
    links.copyright,
    '.',
  ],
  [
    'We decide which apps of others are offered, and may restrict or withdraw any of them at any time. We do not promise that an app will remain available.',
  ],
  [strong('8. NO WARRANTY')],
  [
    'AS FAR AS THE LAW ALLOWS, THE SERVICES ARE PROVIDED "AS IS" AND "AS AVAILABLE". WE GIVE NO WARRANTY, EXPRESS OR IMPLIED, INCLUDING OF MERCHANTABILITY, FITNESS FOR A PARTICULAR PURPOSE OR NON-INFRINGEMENT.',
  ],
  [
    'WE DO NOT PROMISE THAT THE SERVICES WILL BE UNINTERRUPTED, SECURE OR FREE OF ERRORS. KEEP A SEPARATE COPY OF YOUR FILES. RIGHTS THAT THE LAW GIVES YOU AS A CONSUMER ARE NOT AFFECTED.',
  ],
  [strong('9. LIMITS OF LIABILITY')],
  [
    'AS FAR AS THE LAW ALLOWS, WE AND OUR LICENSORS ARE NOT LIABLE FOR INDIRECT, INCIDENTAL OR CONSEQUENTIAL DAMAGE, OR FOR LOST DATA OR PROFITS, ARISING FROM THE SERVICES.',
  ],
  [
    'OUR TOTAL LIABILITY IS LIMITED TO WHAT YOU PAID FOR THE SERVICES IN THE TWELVE MONTHS BEFORE THE CLAIM, OR 25 US DOLLARS IF THAT IS MORE. NOTHING HERE LIMITS A LIABILITY THAT CANNOT BE LIMITED BY LAW.',
  ],
  [strong('10. DISPUTES AND ARBITRATION')],
  [
    strong('a. Disputes.'),
    ' A "Dispute" is any claim or disagreement between you and us about the Services or this agreement, whatever its legal basis. ',
    strong('CLAIMS ABOUT THE VALIDITY OR INFRINGEMENT OF INTELLECTUAL PROPERTY RIGHTS ARE NOT DISPUTES.'),
  ],
  [
    strong('b. Notice of a Dispute.'),
    " Whoever raises a Dispute must first write to the other, giving their name, address, the facts and what they ask for. Write to our legal department at the address on your device's packaging. Both sides will then try for 60 days to settle the matter informally.",
  ],
  [
    strong('c. Binding arbitration.'),
    ' A Dispute that is not settled in this way is decided by a neutral arbitrator. ',
    strong('YOU AND WE GIVE UP THE RIGHT TO HAVE A DISPUTE DECIDED BY A JUDGE OR JURY.'),
    ' The award is final, and any competent court may enforce it.',
  ],
  [
    strong('d. Small claims.'),
    " You may instead bring a Dispute before the small-claims court where you live, if it meets that court's requirements.",
  ],
  [
    strong(
      'e. TIME LIMIT. AS FAR AS THE LAW ALLOWS, A CLAIM MUST BE BROUGHT WITHIN ONE YEAR OF THE DAY ON WHICH IT COULD FIRST HAVE BEEN BROUGHT. AFTER THAT IT IS BARRED.',
    ),
  ],
  [
    strong(
      'f. NO CLASS PROCEEDINGS. EVERY DISPUTE IS DECIDED INDIVIDUALLY. NEITHER YOU NOR WE MAY BRING OR JOIN A CLASS OR REPRESENTATIVE ACTION OR ARBITRATION.',
    ),
  ],
  [
    strong('g. Rules and procedure.'),
    ' The arbitration follows the consumer rules of the arbitration provider, which are published at ',
    links.arbitration,
    ' and apply as far as they agree with this section.',
  ],
  [
    strong('h. Starting an arbitration.'),
    ' Fill in the demand for arbitration that you find at ',
    links.arbitration,
    ". Send one copy to us, and one to the provider's office named at ",
    links.arbitration,
    ' (with the filing fee).',
  ],
  [
    strong('i. Hearings.'),
    ' A hearing is held by telephone or video, or in person near your home if the arbitrator finds it necessary. Both sides may agree to a decision on the documents alone.',
  ],
  [
    strong('j. Fees.'),
    " We pay the provider's and the arbitrator's fees and refund your filing fee, unless the arbitrator finds your claim frivolous.",
  ],
  [
    strong('k. An award above our last offer.'),
    ' If the arbitrator awards you more than our last written offer, we pay you the award or 1,000 US dollars, whichever is more.',
  ],
  [
    strong("l. Attorney's fees."),
    " In the case of section 10.k we also pay your reasonable attorney's fees. We will not ask you to pay ours, unless the arbitrator finds your claim frivolous.",
  ],
  [
    strong('m. Opting out.'),
    ' You may opt out of this section by writing to us within 30 days of first accepting this agreement. The rest of the agreement then remains in force.',
  ],
  [
    strong('n. Severability.'),
    ' If section 10.f cannot be enforced for a Dispute, that Dispute is decided by a court. If another part of this section cannot be enforced, the rest still applies.',
  ],
  [strong('11. GOVERNMENT USERS')],
  [
    'The Services are commercial computer software, developed at private expense. Agencies of the United States government, and of any other, receive only the rights that this agreement gives to every user.',
  ],
  [strong('12. EXPORT CONTROL')],
  [
    'You must follow the export and sanctions laws that apply to the Services. You may not use them in, or pass them on to, a country or person to which those laws forbid it.',
  ],
  [strong('13. INDEMNITY')],
  [
    'As far as the law allows, you will compensate us for claims of others, including reasonable legal costs, that arise because you broke this agreement or the law while using the Services.',
  ],
  [strong('14. TERMINATION')],
  [
    'You may end this agreement at any time by disabling your apps and no longer using the Services. We may suspend or end your access if you break this agreement, or if we discontinue the Services.',
  ],
  ['When the agreement ends, so does your license. Sections 2, 5, 8 to 10, 13, 14 and 17 continue to apply.'],
  [strong('15. OPEN-SOURCE COMPONENTS')],
  [
    'The Services contain open-source software under licenses of its own. Where such a license gives you more rights than this agreement, that license prevails.',
  ],
  [strong('16. SUPPORT AND FEEDBACK')],
  [
    'You can find help with the Services at ',
    links.support,
    '. For an app of another maker, please ask that maker. We may use ideas and feedback that you send us freely and without payment.',
  ],
  [strong('17. GENERAL PROVISIONS')],
  [
    'This is the whole agreement between you and us about the Services. If a part of it cannot be enforced, the rest remains in force. We do not give up a right by not using it. You may not transfer this agreement; we may transfer it to a successor. It is governed by the law of the place where we have our registered office, without taking away the protection of the mandatory law where you live.',
  ],
  ['Last updated: July 2018'],
];
