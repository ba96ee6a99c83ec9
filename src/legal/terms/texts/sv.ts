/*
 * Supplies the Swedish terms of service as an ordered list of paragraphs, from the centred title
 * down to the line stating when the text was last updated. A paragraph with one style is a single
 * piece; one that mixes bold text or a link with prose is split into several pieces, which must
 * stay in sentence order to read correctly. The strong and center helpers mark presentation, while
 * links provides the destinations, with the arbitration entry used three times in section 10.
 * Wording is imported as a type only, so it checks the shape at compile time and leaves nothing at
 * run time.
 */
import { center, links, strong, type Wording } from '../../wording';

export const sv: Wording = [
  [center('ANVÄNDARVILLKOR FÖR KESTRAVEL')],
  [
    strong(
      'OBSERVERA: ENLIGT AVSNITT 10 SKA DU LÖSA TVISTER MED OSS GENOM INDIVIDUELLT, BINDANDE SKILJEFÖRFARANDE. AVSNITTET BEGRÄNSAR VAD DU KAN BEGÄRA I DOMSTOL OCH HUR LÅNG TID DU HAR PÅ DIG ATT FRAMSTÄLLA ETT KRAV, OCH DET UTESLUTER GRUPPTALAN.',
    ),
  ],
  [
    'Detta avtal gäller mellan dig och Halvorn med närstående bolag (tillsammans "HVT", "vi" eller "oss"). Det omfattar Kestravel, vår butik med appar för din lagringsenhet, med tillhörande programvara, webbsidor och onlinetjänster ("Tjänsterna").',
  ],
  [
    strong(
      'GENOM ATT GODKÄNNA DETTA AVTAL ELLER ANVÄNDA TJÄNSTERNA BLIR DU BUNDEN AV DET OCH AV HVT:S INTEGRITETSPOLICY, SOM ANGES I AVSNITT 5. ANVÄND INTE TJÄNSTERNA OM DU INTE SAMTYCKER.',
    ),
  ],
  [
    'Vi får ändra detta avtal. Vi informerar dig om viktiga ändringar innan de träder i kraft, och genom att därefter använda Tjänsterna godkänner du dem. Du måste vara minst 18 år, eller myndig där du bor, för att använda Tjänsterna.',
  ],
  [strong('1. ANVÄNDNING AV TJÄNSTERNA OCH BEGRÄNSNINGAR')],
  [
    'Så länge du följer detta avtal ger vi dig en personlig, begränsad och icke-exklusiv licens att använda Tjänsterna med en lagringsenhet från oss som du äger eller har bjudits in till. Du får inte överlåta licensen.',
  ],
  [
    'Med Tjänsterna kan du hitta, installera och använda appar för din lagringsenhet. Vissa appar görs av oss och vissa av andra. En app kan ha egna villkor, som gäller utöver dessa.',
  ],
  [
    'Du får inte använda Tjänsterna för att bryta mot lagen, göra intrång i andras rättigheter, sprida skadlig programvara eller ta dig in i ett system utan tillstånd. Du får inte störa, kopiera, återförsälja eller bakåtkompilera Tjänsterna, annat än i den mån lagen uttryckligen tillåter det.',
  ],
  [strong('2. RÄTTIGHETER SOM VI OCH VÅRA LICENSGIVARE BEHÅLLER')],
  [
    'Tjänsterna licensieras, de säljs inte. Vi och våra licensgivare behåller alla rättigheter till dem som detta avtal inte uttryckligen ger dig. Dina egna filer förblir dina.',
  ],
  [strong('3. ENHETER FRÅN ANDRA TILLVERKARE')],
  [
    'Du kan behöva en telefon, dator eller annan enhet från en annan tillverkare för att använda Tjänsterna. Vi ansvarar inte för sådana enheter och lovar inte att Tjänsterna fungerar med var och en av dem.',
  ],
  [strong('4. UPPDATERINGAR')],
  [
    'Vi får uppdatera Tjänsterna och apparna på din lagringsenhet, även automatiskt och utan förvarning. En uppdatering kan lägga till, ändra eller ta bort funktioner. Detta avtal omfattar varje uppdatering.',
  ],
  [strong('5. REGISTRERING, PERSONUPPGIFTER, BETALNING OCH SKATTER')],
  [
    'För att använda Tjänsterna behöver du ett konto, vars uppgifter du ska hålla korrekta. Vi samlar in uppgifter om ditt konto, din enhet och din användning av Tjänsterna enligt ',
    strong('HVT:s integritetspolicy'),
    ', som du kan läsa på ',
    links.privacyStatement,
    '. När du aktiverar en app från en annan tillverkare delar vi de uppgifter som appen behöver med den tillverkaren, så som ',
    strong('HVT:s integritetspolicy'),
    ' tillåter. Vad tillverkaren gör med uppgifterna regleras av dess egen policy och inte av ',
    strong('HVT:s integritetspolicy'),
    '.',
  ],
  [
    'Vissa appar kostar pengar. Betalningar hanteras av en extern betalningsförmedlare enligt dess egna villkor. Köp är slutgiltiga om inte annat följer av lag eller av erbjudandet.',
  ],
  [
    'Du ansvarar för alla skatter och avgifter på dina köp och din användning av Tjänsterna, med undantag för skatt på vår inkomst.',
  ],
  [strong('6. DINA INLOGGNINGSUPPGIFTER')],
  [
    'Håll ditt användarnamn och lösenord hemliga. Du ansvarar för det som görs med ditt konto. Meddela oss genast om du tror att någon har använt det utan ditt tillstånd.',
  ],
  [strong('7. ANDRAS INNEHÅLL OCH TJÄNSTER')],
  [
    'Tjänsterna kan leda till andras innehåll, appar och tjänster, som vi varken kontrollerar eller rekommenderar. Vi besvarar anmälningar om intrång och får stänga konton för dem som upprepat gör intrång, enligt ',
    strong('HVT:s upphovsrättspolicy'),
    ', som du kan läsa på ',
    links.copyright,
    '.',
  ],
  [
    'Vi avgör vilka appar från andra som erbjuds och får när som helst begränsa eller dra tillbaka var och en av dem. Vi lovar inte att en app förblir tillgänglig.',
  ],
  [strong('8. INGEN GARANTI')],
  [
    'I DEN MÅN LAGEN TILLÅTER TILLHANDAHÅLLS TJÄNSTERNA "I BEFINTLIGT SKICK" OCH "I MÅN AV TILLGÅNG". VI LÄMNAR INGEN GARANTI, VARE SIG UTTRYCKLIG ELLER UNDERFÖRSTÅDD, INTE HELLER OM SÄLJBARHET, LÄMPLIGHET FÖR ETT VISST ÄNDAMÅL ELLER FRÅNVARO AV INTRÅNG.',
  ],
  [
    'VI LOVAR INTE ATT TJÄNSTERNA ÄR OAVBRUTNA, SÄKRA ELLER FELFRIA. SPARA EN SEPARAT KOPIA AV DINA FILER. DE RÄTTIGHETER SOM LAGEN GER DIG SOM KONSUMENT PÅVERKAS INTE.',
  ],
  [strong('9. ANSVARSBEGRÄNSNING')],
  [
    'I DEN MÅN LAGEN TILLÅTER ANSVARAR VI OCH VÅRA LICENSGIVARE INTE FÖR INDIREKTA SKADOR, TILLFÄLLIGA SKADOR ELLER FÖLJDSKADOR, ELLER FÖR FÖRLORADE DATA ELLER UTEBLIVEN VINST, SOM UPPSTÅR GENOM TJÄNSTERNA.',
  ],
  [
    'VÅRT SAMMANLAGDA ANSVAR ÄR BEGRÄNSAT TILL VAD DU BETALAT FÖR TJÄNSTERNA UNDER DE TOLV MÅNADERNA FÖRE KRAVET, ELLER 25 US-DOLLAR OM DET ÄR MER. INGET HÄRI BEGRÄNSAR ETT ANSVAR SOM INTE FÅR BEGRÄNSAS ENLIGT LAG.',
  ],
  [strong('10. TVISTER OCH SKILJEFÖRFARANDE')],
  [
    strong('a. Tvister.'),
    ' En "Tvist" är varje krav eller oenighet mellan dig och oss om Tjänsterna eller detta avtal, oavsett rättslig grund. ',
    strong('KRAV SOM RÖR GILTIGHETEN AV ELLER INTRÅNG I IMMATERIELLA RÄTTIGHETER ÄR INTE TVISTER.'),
  ],
  [
    strong('b. Meddelande om Tvist.'),
    ' Den som väcker en Tvist ska först skriva till den andra parten och ange namn, adress, omständigheterna och vad som begärs. Skriv till vår juridiska avdelning på adressen på enhetens förpackning. Båda parter ska sedan i 60 dagar försöka lösa saken informellt.',
  ],
  [
    strong('c. Bindande skiljeförfarande.'),
    ' En Tvist som inte löses på detta sätt avgörs av en opartisk skiljeman. ',
    strong('DU OCH VI AVSTÅR FRÅN RÄTTEN ATT FÅ EN TVIST AVGJORD AV DOMARE ELLER JURY.'),
    ' Skiljedomen är slutgiltig och kan verkställas av varje behörig domstol.',
  ],
  [
    strong('d. Småmål.'),
    ' Du får i stället väcka en Tvist vid domstolen för småmål där du bor, om den uppfyller domstolens krav.',
  ],
  [
    strong(
      'e. TIDSFRIST. I DEN MÅN LAGEN TILLÅTER SKA ETT KRAV FRAMSTÄLLAS INOM ETT ÅR FRÅN DEN DAG DÅ DET FÖRST HADE KUNNAT FRAMSTÄLLAS. DÄREFTER ÄR DET PRESKRIBERAT.',
    ),
  ],
  [
    strong(
      'f. INGEN GRUPPTALAN. VARJE TVIST AVGÖRS INDIVIDUELLT. VARKEN DU ELLER VI FÅR INLEDA ELLER DELTA I EN GRUPPTALAN, EN FÖRETRÄDARTALAN ELLER ETT MOTSVARANDE SKILJEFÖRFARANDE.',
    ),
  ],
  [
    strong('g. Regler och förfarande.'),
    ' Skiljeförfarandet följer skiljedomsinstitutets konsumentregler, som finns på ',
    links.arbitration,
    ' och gäller i den mån de är förenliga med detta avsnitt.',
  ],
  [
    strong('h. Att inleda ett skiljeförfarande.'),
    ' Fyll i den påkallelseskrift som du hittar på ',
    links.arbitration,
    '. Skicka ett exemplar till oss och ett till det av institutets kontor som anges på ',
    links.arbitration,
    ' (tillsammans med ansökningsavgiften).',
  ],
  [
    strong('i. Förhandlingar.'),
    ' Förhandling hålls per telefon eller video, eller på plats nära ditt hem om skiljemannen anser det nödvändigt. Parterna kan enas om ett avgörande enbart på handlingarna.',
  ],
  [
    strong('j. Avgifter.'),
    ' Vi betalar institutets och skiljemannens avgifter och ersätter din ansökningsavgift, om inte skiljemannen finner ditt krav uppenbart ogrundat.',
  ],
  [
    strong('k. Skiljedom över vårt senaste bud.'),
    ' Om skiljemannen tilldömer dig mer än vårt senaste skriftliga bud betalar vi dig det tilldömda beloppet eller 1\u00a0000 US-dollar, beroende på vilket som är högst.',
  ],
  [
    strong('l. Ombudskostnader.'),
    ' I det fall som avses i avsnitt 10.k betalar vi också dina skäliga ombudskostnader. Vi begär inte att du betalar våra, om inte skiljemannen finner ditt krav uppenbart ogrundat.',
  ],
  [
    strong('m. Rätt att avstå.'),
    ' Du kan avstå från detta avsnitt genom att skriva till oss inom 30 dagar från det att du först godkände avtalet. Resten av avtalet fortsätter då att gälla.',
  ],
  [
    strong('n. Delvis ogiltighet.'),
    ' Om avsnitt 10.f inte kan göras gällande för en Tvist avgörs den Tvisten av domstol. Om någon annan del av detta avsnitt inte kan göras gällande gäller resten ändå.',
  ],
  [strong('11. MYNDIGHETER SOM ANVÄNDARE')],
  [
    'Tjänsterna är kommersiell programvara som har utvecklats på privat bekostnad. Myndigheter i USA och i andra stater får endast de rättigheter som detta avtal ger varje användare.',
  ],
  [strong('12. EXPORTKONTROLL')],
  [
    'Du ska följa de export- och sanktionslagar som gäller för Tjänsterna. Du får inte använda dem i, eller lämna dem vidare till, ett land eller en person när dessa lagar förbjuder det.',
  ],
  [strong('13. SKADESLÖSHET')],
  [
    'I den mån lagen tillåter ska du ersätta oss för andras krav, inklusive skäliga rättegångskostnader, som uppstår för att du har brutit mot detta avtal eller lagen när du använt Tjänsterna.',
  ],
  [strong('14. UPPSÄGNING')],
  [
    'Du kan när som helst säga upp detta avtal genom att inaktivera dina appar och sluta använda Tjänsterna. Vi får stänga av eller avsluta din åtkomst om du bryter mot avtalet eller om vi lägger ned Tjänsterna.',
  ],
  ['När avtalet upphör, upphör också din licens. Avsnitt 2, 5, 8 till 10, 13, 14 och 17 fortsätter att gälla.'],
  [strong('15. KOMPONENTER MED ÖPPEN KÄLLKOD')],
  [
    'Tjänsterna innehåller programvara med öppen källkod som har egna licenser. Om en sådan licens ger dig fler rättigheter än detta avtal har den licensen företräde.',
  ],
  [strong('16. SUPPORT OCH FEEDBACK')],
  [
    'Hjälp med Tjänsterna finns på ',
    links.support,
    '. För en app från en annan tillverkare vänder du dig till den tillverkaren. Idéer och feedback som du skickar till oss får vi använda fritt och utan ersättning.',
  ],
  [strong('17. ALLMÄNNA BESTÄMMELSER')],
  [
    'Detta är hela avtalet mellan dig och oss om Tjänsterna. Om en del av det inte kan göras gällande fortsätter resten att gälla. Vi avstår inte från en rättighet genom att inte utöva den. Du får inte överlåta avtalet; vi får överlåta det till en efterträdare. Det regleras av lagen på den ort där vi har vårt säte, utan att du förlorar skyddet enligt tvingande lag där du bor.',
  ],
  ['Senast uppdaterat: juli 2018'],
];
