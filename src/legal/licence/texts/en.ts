/*
 * Holds the English end-user licence text as plain data: an ordered list of blocks, each a list of
 * text pieces. Most blocks are a single string, while blocks that mention a web or mail address
 * are split so that a value from `links` sits between two literals. Those values are read once,
 * when the module loads, so `links` must be initialised before this array is built. `Wording` is
 * imported as a type and leaves nothing at run time. No logic runs here beyond building the array,
 * and order carries the meaning, since headings, sections and lettered clauses are told apart only
 * by position and text.
 */
import { links, type Wording } from '../../wording';

/**
 * Index 0 is an empty block, so the title sits at index 1, and reading a first piece from index 0
 * gives undefined. Literals beside a link carry their own spaces and full stop: section 3 is 'You
 * can read it at ', `links.privacy`, '. Your Content…', which reads correctly with nothing put
 * between the pieces. Section numbers are typed into the strings, not computed, and differ from
 * indexes: section 7 is at index 13. Inserting a section means renumbering by hand, including
 * references such as 37 in the opening notice, 23 in section 2, and the list after section 18 of
 * sections that survive termination.
 */
export const en: Wording = [
  [],
  ['END-USER LICENSE AGREEMENT'],
  [
    'NOTICE ON THE RESOLUTION OF DISPUTES. This agreement is a contract between you and the company named as the manufacturer on your device and its packaging (“we”, “us” and “our”). If we ever disagree, section 37 applies: we first look for a solution together, and only then may a court decide. Please read that section carefully before you accept.',
  ],
  [
    '1. WHAT THIS AGREEMENT COVERS. This agreement covers this app, the software that runs on your storage device, the online services that connect the two, and all updates and instructions that we provide for them. Together we call them the “Software”. “Device” means the storage device of ours that you use with the Software. “Content” means the photos, videos, documents and other files that you or the people you invite keep on a Device or send through the Software. The Software is licensed to you, not sold. The Device itself is covered by its own limited warranty.',
  ],
  [
    'BY TAPPING “I AGREE”, OR BY INSTALLING OR USING THE SOFTWARE, YOU ACCEPT THIS AGREEMENT. YOU ALSO CONFIRM THAT YOU HAVE READ OUR PRIVACY STATEMENT AT ',
    links.privacyInCapitals,
    ' AND THAT YOU WILL FOLLOW OUR ACCEPTABLE-USE POLICY AT ',
    links.conductInCapitals,
    '.',
  ],
  [
    'IF YOU DO NOT ACCEPT THIS AGREEMENT, DO NOT INSTALL OR USE THE SOFTWARE. YOU MAY THEN RETURN THE DEVICE TO THE SHOP WHERE YOU BOUGHT IT, UNDER THE RETURN TERMS OF THAT SHOP AND THE LAW THAT APPLIES TO YOUR PURCHASE.',
  ],
  [
    'You may accept this agreement only if you are old enough to make a binding contract where you live. If you are not, a parent or guardian must read and accept it for you. If you use the Software for a business or another organization, you accept this agreement on its behalf and confirm that you are allowed to do so; “you” then also means that organization.',
  ],
  [
    '2. YOUR LICENSE. As long as you keep to this agreement, you may install and use the Software on phones, tablets and computers that you own or control, and on your Device, to store, view, share and protect your Content. This permission is personal, free of charge, not exclusive, and can be withdrawn only as section 23 describes. You may make one copy of the installable Software as a backup. We keep all rights that this agreement does not expressly give you.',
  ],
  [
    '3. PRIVACY. To work, the Software needs some information about you, your Device and the way they are used. Our privacy statement says what we collect, why we need it, how long we keep it and what choices you have. You can read it at ',
    links.privacy,
    '. Your Content stays on your Device. We do not look at it, except where you ask us to, for example when you request support, or where the law obliges us to.',
  ],
  [
    '4. ACCEPTABLE USE. You are responsible for what you and the people you invite do with the Software. You agree to follow our acceptable-use policy, which is part of this agreement and can be read at ',
    links.conduct,
    '. In particular, do not use the Software to break the law, to harm or harass others, to spread harmful programs, or to store or share material that you have no right to use.',
  ],
  [
    '5. UPDATES. We may provide updates that correct faults, close security gaps, or add, change or remove features. To keep your Device safe, the Software may look for updates and install them without asking you each time; where the settings of your Device let you choose when this happens, your choice is respected. Some features may not work until an update has been installed. Updates are part of the Software, and this agreement covers them too unless they come with terms of their own.',
  ],
  [
    '6. SECURITY. We work to protect the Software against attacks, but no connected product is free of every risk. Please do your part: choose a strong password that you use nowhere else, keep it secret, install updates promptly, and remove people and phones that should no longer have access. Tell us at once if you believe that somebody has used your account without your permission.',
  ],
  [
    'If you find a weakness in the Software, please report it to us before you tell others, so that we can protect everybody who uses it. Write to ',
    links.securityMailInCapitals,
    ' or follow the steps at ',
    links.security,
    '. We will not take legal action against anyone who looks for weaknesses in good faith, touches no other person’s data and gives us reasonable time to respond.',
  ],
  [
    '7. YOUR ACCOUNT. Most features need an account. You agree to give correct information, to keep it up to date and not to share your password. The first person to set up a Device becomes its owner and can invite others, approve them and remove them. You are responsible for everything that is done through your account unless you have told us that it is being misused or the misuse is our fault.',
  ],
  [
    '8. YOUR CONTENT. Your Content belongs to you, or to whoever has given you permission to use it. We claim no ownership of it. You give us permission to transmit, convert and display your Content only as far as this is needed to run the features that you use, for example to create a small preview, to send a file to your phone, or to open a link that you have shared. This permission ends when the Content is deleted or the feature is turned off.',
  ],
  [
    '9. SHARING. You decide who may see your Content. Anyone who receives a share link may be able to open it and pass it on until you remove the link. Somebody who has already saved a copy keeps that copy after you stop sharing. Before you share pictures of other people, make sure that they agree.',
  ],
  [
    '10. WHAT YOU MAY NOT DO. Except where the law gives you a right that this agreement cannot take away, you may not: (a) copy, sell, rent, lend or sublicense the Software; (b) change it or make other works from it; (c) take it apart, decompile it or otherwise try to obtain its source code; (d) bypass its security or its technical limits; (e) remove notices about copyright or trade marks; or (f) use it to build a competing product.',
  ],
  [
    '11. OPEN-SOURCE SOFTWARE. Some parts of the Software are made available by others under open-source licenses. For those parts, the open-source license applies in place of this agreement wherever the two differ. You can find the notices, and how to obtain source code where you are entitled to it, in the settings of this app and in the documentation of your Device.',
  ],
  [
    '12. SERVICES AND APPS OF OTHERS. The Software can work with services, apps and devices that we do not make, such as cloud storage from which you import files, or a television on which you play a video. Their makers are responsible for them, and their own terms and privacy rules apply to your use of them. They may change or stop, and the features that depend on them may then change or stop as well.',
  ],
  [
    '13. KEEP A SECOND COPY. Any storage device can fail, be lost or be damaged. A Device that holds the only copy of your Content is not a backup. Keep at least one more copy of everything that matters to you in another place. Before you reset, repair, return or give away a Device, copy the Content that you wish to keep and then erase the Device.',
  ],
  [
    '14. REMOTE ACCESS. To let you reach your Device when you are away from home, the Software may pass data through our servers or open a connection through your router. Remote access depends on your internet connection, on your network’s settings and on services that we do not control. It may be slow or unavailable at times.',
  ],
  [
    '15. CHANGES TO ONLINE SERVICES. We may change, limit or end online services, or parts of them, for example because technology or the law has changed, to prevent misuse, or because a Device has reached the end of its support. If a change takes away a main function of your Device, we will tell you in good time wherever we can, so that you can save your Content. Content on your Device stays there, and you can reach it on your home network for as long as the Device and its software allow.',
  ],
  [
    '16. COSTS. The Software is free of charge unless we clearly say otherwise before you order something. Your internet or mobile provider may charge you for the data that the Software sends and receives. You can limit backups to Wi-Fi in the settings of the app.',
  ],
  [
    '17. OWNERSHIP. The Software, its design, and our names, logos and trade marks belong to us or to those who license them to us, and are protected by law. This agreement gives you no right to use our names, logos or trade marks.',
  ],
  [
    '18. YOUR IDEAS. We are glad to hear what you think. If you send us a suggestion, we may use it freely, without payment and without any duty to keep it confidential. Please do not send us ideas that you wish to keep to yourself.',
  ],
  ['Sections 10, 17 to 21, 24 and 36 to 40 continue to apply after this agreement has ended.'],
  ['19. WHAT WE DO NOT PROMISE'],
  [
    'a. THE SOFTWARE IS PROVIDED “AS IS” AND “AS AVAILABLE”. APART FROM WHAT THIS AGREEMENT EXPRESSLY PROMISES, WE AND OUR SUPPLIERS GIVE NO WARRANTIES OF ANY KIND, WHETHER EXPRESS, IMPLIED OR STATUTORY.',
  ],
  [
    'b. IN PARTICULAR, WE GIVE NO IMPLIED WARRANTY OF MERCHANTABILITY, OF SATISFACTORY QUALITY, OF FITNESS FOR A PARTICULAR PURPOSE, OF TITLE OR OF NON-INFRINGEMENT.',
  ],
  [
    'c. WE DO NOT PROMISE THAT THE SOFTWARE WILL ALWAYS BE AVAILABLE, THAT IT WILL BE FREE OF FAULTS, THAT EVERY FAULT WILL BE CORRECTED, OR THAT CONTENT CAN NEVER BE LOST OR DAMAGED.',
  ],
  [
    'd. NOTHING THAT WE, OUR EMPLOYEES OR OUR DEALERS SAY OR WRITE CREATES A WARRANTY, UNLESS WE EXPRESSLY CONFIRM IT AS ONE IN WRITING.',
  ],
  [
    'e. These exclusions do not affect the limited warranty of your Device or any legal guarantee that you have as its buyer.',
  ],
  ['20. LIMITS OF OUR RESPONSIBILITY'],
  [
    'a. WE AND OUR SUPPLIERS ARE NOT LIABLE FOR INDIRECT, INCIDENTAL, SPECIAL, PUNITIVE OR CONSEQUENTIAL DAMAGE, OR FOR LOST PROFIT, LOST BUSINESS, LOST OR DAMAGED CONTENT, OR THE COST OF RECOVERING CONTENT OR OF REPLACING THE SOFTWARE.',
  ],
  [
    'b. IN ALL OTHER CASES, THE MOST THAT WE AND OUR SUPPLIERS OWE YOU IN TOTAL UNDER THIS AGREEMENT IS THE PRICE THAT YOU PAID FOR THE DEVICE WITH WHICH YOU USE THE SOFTWARE.',
  ],
  [
    'c. THESE LIMITS APPLY WHATEVER THE LEGAL REASON FOR A CLAIM, INCLUDING NEGLIGENCE, AND EVEN IF WE KNEW THAT THE DAMAGE COULD OCCUR.',
  ],
  [
    'd. Nothing in this agreement limits or excludes our liability for death or personal injury caused by our negligence, for fraud, for damage that we cause intentionally or through gross negligence, or for anything else for which the law does not allow liability to be limited or excluded.',
  ],
  [
    '21. CLAIMS BY OTHERS. If somebody makes a claim against us because you used the Software in breach of this agreement, or because of Content that you stored or shared, you agree to pay the damage and reasonable costs that result for us. If you are a consumer, this applies only where the breach is your fault. We will tell you about such a claim promptly and will not settle it at your expense without asking you first.',
  ],
  [
    '22. HOW LONG THIS AGREEMENT LASTS. This agreement begins when you accept it and continues until it is ended as section 23 describes. You can end it at any time by deleting the Software from your phones, tablets and computers and no longer using it on your Device.',
  ],
  [
    '23. WHEN WE MAY END IT. We may suspend your access or end this agreement if you seriously or repeatedly break it, or if the law obliges us to. Unless there is an urgent reason, such as a danger to others, we will first tell you what is wrong and give you reasonable time to put it right.',
  ],
  [
    '24. WHAT HAPPENS THEN. When this agreement ends, your permission to use the Software ends, and you must delete every copy of it. We may delete your account after a reasonable time. The Content on your Device is not affected by this; please copy it before you stop using the Device.',
  ],
  [
    '25. PASSING ON YOUR DEVICE. If you sell your Device or give it away, you may pass on the software that runs on it together with the Device, provided that you erase your Content, remove the Device from your account, keep no copies, and the new owner accepts this agreement. Your account and your license for this app cannot be passed on.',
  ],
  [
    '26. EXPORT. Laws of several countries restrict where the Software may be sent and who may use it. You agree to follow these laws, and you confirm that you do not live in a country, and are not on a list of persons, to which the Software may not be supplied.',
  ],
  [
    '27. PUBLIC BODIES. The Software is commercial computer software, developed entirely at private expense. Public bodies receive it with only those rights that this agreement gives to every other user.',
  ],
  [
    '28. DANGEROUS USES. The Software is not designed for situations in which a fault could lead to death, injury or serious damage to property or to the environment, such as medical equipment, the control of vehicles or aircraft, or nuclear plants. Do not use it there.',
  ],
  [
    '29. EARLY VERSIONS. We may offer you features that are marked as a test, preview or beta version. They may not work properly and may change or disappear. Do not use them with Content of which you have no other copy.',
  ],
  [
    '30. APP STORES. If you downloaded this app from an app store, this agreement is between you and us, not with the operator of the store. The operator is not responsible for the app and has no duty to maintain or support it. You must also follow the rules of the store. The operator may rely on this section and enforce it against you.',
  ],
  [
    '31. COPYRIGHT. Please respect the work of others. If you believe that somebody uses our online services to infringe your copyright, send us a notice that names the work and the place where it is shared, says how we can reach you, and confirms that your information is correct. We may remove access to shared material and close the accounts of people who infringe repeatedly.',
  ],
  [
    '32. CHILDREN. Children may use the Software only with the permission and under the supervision of a parent or guardian, who is responsible for what they do with it. We do not knowingly create accounts for children below the age at which the law lets them agree to the use of their own data.',
  ],
  [
    '33. CHANGES TO THIS AGREEMENT. We may change this agreement when the Software or the law changes. If a change matters to you, we will tell you in the app or by e-mail before it applies and ask you to accept the new version. If you do not accept it, you may stop using the Software as section 22 describes. A change never applies to events that happened before it.',
  ],
  [
    '34. HOW WE REACH EACH OTHER. We may send you notices in the app or to the e-mail address of your account. You can reach us through the help page of this app, or by post at the address given on the packaging of your Device.',
  ],
  [
    '35. TRANSFER OF THIS AGREEMENT. We may transfer this agreement to another company that takes over the Software, as long as your rights are not reduced by it. You may transfer it only as section 25 describes.',
  ],
  [
    '36. WHICH LAW APPLIES. This agreement is governed by the law of the country in which the company named on your Device has its registered office, without its rules on conflicts of law. The United Nations Convention on Contracts for the International Sale of Goods does not apply. If you are a consumer, you also keep the protection of the mandatory rules of the country in which you live.',
  ],
  [
    '37. SETTLING DISAGREEMENTS. If something goes wrong, please talk to us first: most problems can be solved quickly by our support team. If we cannot find a solution together within 60 days after you have written to us, either of us may go to the courts. If you are a consumer, you may bring a claim in the courts of the place where you live, and we may bring a claim against you only there. Rules that let you turn to a consumer-protection or mediation body are not affected.',
  ],
  [
    '38. IF PART OF THIS AGREEMENT IS NOT VALID; WAIVER. If a court finds that a part of this agreement is not valid, the rest of it continues to apply. If we do not insist on a right at once, we do not give it up.',
  ],
  [
    '39. YOUR RIGHTS AS A CONSUMER. Sections 19 and 20 apply only as far as the law allows. Many countries give consumers rights that a contract cannot limit or exclude, and nothing in this agreement does so. If you are a consumer, you keep all the rights that the law where you live gives you.',
  ],
  [
    '40. THE WHOLE AGREEMENT. This agreement, together with the acceptable-use policy, is the whole agreement between you and us about the Software and replaces all earlier ones. Where it has been translated, the version in the language in which you accepted it applies, unless the law where you live says otherwise.',
  ],
];
